/** Members that are called what the bank calls them: `names('new', 'end')` gives `{ new: 'new', end: 'end' }`. */
export function names<Name extends string>(...list: readonly Name[]): { readonly [Key in Name]: Key } {
  return Object.fromEntries(list.map((name) => [name, name])) as { [Key in Name]: Key };
}

/** The member that a text from the bank names, if it names one. */
export function findName<Members extends object>(
  members: Members,
  text: unknown,
): Members[keyof Members] | undefined {
  return typeof text === 'string' && Object.hasOwn(members, text)
    ? members[text as keyof Members]
    : undefined;
}
