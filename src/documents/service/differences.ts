/** A value that two records of one thing tell differently; absent where one of them says nothing. */
export interface Difference {
  /** Where it stands: "amount", "payrollLines.0.account". */
  readonly place: string;
  readonly before?: string;
  readonly now?: string;
}

/** Compares what two records say. Banks write the same in several ways: 48600 and "48600.00", null and "". */
export function findDifferences(before: object, now: object): Difference[] {
  const [old, current] = [before, now].map((record) => new Map(readValues(record)));
  return [...new Set([...old.keys(), ...current.keys()])]
    .map((place) => ({ place, before: old.get(place), now: current.get(place) }))
    .filter((difference) => normalize(difference.before) !== normalize(difference.now));
}

function readValues(value: unknown, place = ''): [place: string, text: string][] {
  if (value == null || value === '') {
    return [];
  }
  if (typeof value !== 'object') {
    return [[place, `${value as string}`]];
  }
  const prefix = place && `${place}.`;
  const parts = Object.entries(Array.isArray(value) ? sortById(value) : value).flatMap(([key, part]) =>
    readValues(part, `${prefix}${key}`),
  );
  return Array.isArray(value) ? [[`${prefix}length`, `${value.length}`], ...parts] : parts;
}

/** Banks send the parts of a record in any order. Those that are new have no id yet, and come last. */
function sortById(parts: readonly unknown[]): unknown[] {
  const idOf = (part: unknown) => Number((part as { id?: unknown } | null)?.id || Infinity);
  return [...parts].sort((one, other) => (idOf(one) < idOf(other) ? -1 : idOf(one) > idOf(other) ? 1 : 0));
}

/** Long numbers are accounts, which a number can't hold. */
function normalize(text = ''): string {
  return /^-?\d{1,15}(\.\d+)?$/.test(text) ? `${Number(text)}` : text.replace(/\s+/g, ' ').trim();
}
