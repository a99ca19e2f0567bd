/** A whole or partial settings object: sections, and a few keys of its own at the top level. */
export type SettingsLayer = Readonly<Record<string, unknown>>;

const layers: SettingsLayer[] = [];
const holders: ((layer: SettingsLayer) => void)[] = [];

/**
 * Lays settings over those applied before. Each holder takes what concerns it, at once; a holder that is
 * loaded later with its feature catches up then.
 */
export function applySettings(layer: SettingsLayer): void {
  layers.push(layer);
  holders.forEach((apply) => apply(layer));
}

/** Gives a holder all layers so far, in their order, and every later one. */
export function applyLayers(apply: (layer: SettingsLayer) => void): void {
  layers.forEach(apply);
  holders.push(apply);
}
