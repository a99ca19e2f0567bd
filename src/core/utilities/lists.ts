/** What the server sends under a list's key: a list, its only element, or nothing. */
export function asList<T>(value: T | readonly T[] | null | undefined): T[] {
  if (value == null) {
    return [];
  }
  return Array.isArray(value) ? value : [value as T];
}

/** The records that the server sends under a list's key. Whatever else stands among them, such as null, is left out. */
export function asRecords<T extends object>(value: T | readonly T[] | null | undefined): T[] {
  return asList(value).filter((row: unknown) => typeof row === 'object' && row !== null);
}

/** The records in an answer that holds nothing else, whatever their key. */
export function unwrapFirstList<T extends object>(answer: object | null | undefined): T[] {
  return asRecords(Object.values(answer ?? {})[0] as T | T[] | undefined);
}

export interface Group<T, K> {
  Key: K;
  Values: T[];
}

/** Groups in the order in which each key first occurs. */
export function groupByKey<T, K>(list: readonly T[], key: (item: T) => K): Group<T, K>[] {
  const groups = new Map<K, T[]>();
  for (const item of list) {
    const value = key(item);
    const group = groups.get(value);
    if (group) {
      group.push(item);
    } else {
      groups.set(value, [item]);
    }
  }
  return [...groups].map(([Key, Values]) => ({ Key, Values }));
}

/** The smallest element, the first of equals. */
export function minOf<T>(list: readonly T[] | null | undefined): T | undefined {
  return list?.length ? list.reduce((least, item) => (item < least ? item : least)) : undefined;
}

export function distinctValues<T>(list: readonly T[]): T[] {
  return [...new Set(list)];
}

/** The first element of each key. */
export function uniqueBy<T>(list: readonly T[], key: (item: T) => unknown): T[] {
  return groupByKey(list, key).map((group) => group.Values[0]);
}

export interface SortKey<T> {
  /** What is compared: computed from the element, or the name of its property. */
  prop: keyof T | ((item: T) => unknown);
  /** "desc" falls, anything else rises. */
  direction?: string;
}

/** A copy sorted by the first key, then among equals by the next. Absent values come first when rising. */
export function sortByProps<T>(list: readonly T[], keys: readonly SortKey<T>[]): T[] {
  const read = (item: T, { prop }: SortKey<T>) => (typeof prop === 'function' ? prop(item) : item[prop]);
  return [...list].sort((a, b) => {
    for (const key of keys) {
      const order = compare(read(a, key), read(b, key));
      if (order) {
        return key.direction === 'desc' ? -order : order;
      }
    }
    return 0;
  });
}

function compare(a: unknown, b: unknown): number {
  if (a == null || b == null) {
    return Number(a != null) - Number(b != null);
  }
  if (typeof a === 'string' && typeof b === 'string') {
    return a.localeCompare(b, 'ru');
  }
  return Number(a > b) - Number(a < b);
}
