import { toSearchUpperCase } from '@/core/utilities';
import { toSpokenName } from '@/ui/kit';
import type { SelectItem } from '../models/select-item';

/** What a row can be called, the surest first. */
const callings: readonly ((row: SelectItem) => string)[] = [
  ({ Name }) => Name,
  ({ Name }) => toSpokenName(Name),
  // A payee's INN, behind which more can stand
  ({ Description }) => Description.split(' · ')[0],
];

/** The rows that a text names in full, or else the first: "Лес" is ООО "Лес", and not ООО "Полесье". */
export function findNamedRows(rows: readonly SelectItem[], text: string): readonly SelectItem[] {
  const wanted = toSearchUpperCase(text);
  return (
    callings
      .map((call) => rows.filter((row) => toSearchUpperCase(call(row)) === wanted))
      .find(({ length }) => length) ?? rows.slice(0, 1)
  );
}
