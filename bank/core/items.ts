/** An entry of a dictionary. */
export interface Item {
  id: string;
  code: string;
  caption: string;
  [field: string]: unknown;
}

/** One line an entry: its code, a blank, and its caption. */
export function readItems(lines: string, firstId: number): Item[] {
  return lines
    .trim()
    .split('\n')
    .map((line, index) => {
      const [, code, caption] = /^\s*(\S+)\s+(.*)$/.exec(line) ?? [];
      return { id: `${firstId + index}`, code, caption, description: caption };
    });
}
