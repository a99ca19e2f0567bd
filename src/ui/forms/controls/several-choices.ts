/** Items that aren't hidden. */
export function offered<Item extends { readonly Visible?: boolean }>(
  items: readonly Item[] = [],
): readonly Item[] {
  return items.filter((item) => item.Visible !== false);
}

/**
 * The list after a tap on an item: from "all" it becomes that item alone, otherwise the item comes or goes. Without
 * any item left, all are meant again, unless something has to be chosen.
 */
export function toggleChoice<Item>(
  items: readonly Item[],
  chosen: readonly Item[],
  item: Item,
  whenNone = items,
): readonly Item[] {
  const before = chosen.length === items.length ? [] : chosen;
  const after = before.includes(item) ? before.filter((other) => other !== item) : [...before, item];
  return after.length ? after : whenNone;
}

/** The items that a value means: a missing value means all, and items loaded anew are found again. */
export function chosenOf<Item>(
  items: readonly Item[],
  value: readonly Item[] | null | undefined,
  idOf: (item: Item) => unknown,
): readonly Item[] {
  if (!value) {
    return items;
  }
  const ids = new Set(value.map(idOf));
  return items.filter((item) => ids.has(idOf(item)));
}
