/** Something to print, whatever the kind of file. Numbers are amounts. */
export interface Paper {
  title: string;
  facts: string[];
  /** The captions of the columns, where the rows are a list. */
  head?: string[];
  rows: (string | number)[][];
}

/** A cell as people read it. */
export function written(cell: string | number): string {
  return typeof cell === 'number' ? cell.toLocaleString('ru-RU', { minimumFractionDigits: 2 }) : cell;
}
