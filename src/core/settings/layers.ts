/** A whole or partial settings object: sections, and a few keys of its own at the top level. */
export type SettingsLayer = Readonly<Record<string, unknown>>;

interface Holder {
  apply(layer: SettingsLayer): void;
  /** Goes back to the values that it had before the first layer. */
  reset(): void;
}

const layers: SettingsLayer[] = [];
const holders: Holder[] = [];

/**
 * Lays settings over those applied before. Each holder takes what concerns it, at once; a holder that is
 * loaded later with its feature catches up then.
 */
export function applySettings(layer: SettingsLayer): void {
  layers.push(layer);
  holders.forEach((holder) => holder.apply(layer));
}

/** Gives a holder all layers so far, in their order, and every later one. */
export function applyLayers(holder: Holder): void {
  layers.forEach((layer) => holder.apply(layer));
  holders.push(holder);
}

/** Forgets every layer, so that one file of tests leaves nothing to the next. */
export function resetSettings(): void {
  layers.length = 0;
  holders.forEach((holder) => holder.reset());
}
