import { DetailRow, DetailRowKind } from '@/ui/kit';

/** A caption with a text, or with an amount and its currency. */
export type Fact = readonly [title: string, value: string | number | undefined, currency?: string];

/** Rows for `vn-product-info-table`, without the facts that aren't known. */
export function toFactRows(facts: readonly Fact[]): DetailRow[] {
  return facts.flatMap(([title, value, currencyISO]) => {
    if (value === undefined || value === '') {
      return [];
    }
    return currencyISO === undefined
      ? new DetailRow(title, value)
      : new DetailRow(title, { amount: value, currencyISO }, DetailRowKind.Money);
  });
}
