import { DetailRow } from '@/ui/kit';

/** A row for each caption that has a value. */
export function filledRows(values: Readonly<Record<string, string | undefined>>): DetailRow[] {
  return Object.entries(values).flatMap(([title, value]) => (value ? new DetailRow(title, value) : []));
}
