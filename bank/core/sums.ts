import { findCurrency } from './rates.ts';

/** An amount, and its currency by its number or its letters. */
export type Sum = readonly [amount: number, currency: string];

/** "48 600,00 ₽". */
export function writeSum([amount, currency]: Sum): string {
  const iso = findCurrency(currency)?.iso ?? 'RUR';
  return amount.toLocaleString('ru-RU', { style: 'currency', currency: iso === 'RUR' ? 'RUB' : iso });
}

/** The total of some lines, to the kopeck. */
export function sumUp(lines: readonly { amount?: unknown }[]): number {
  return lines.reduce((kopecks, { amount }) => kopecks + Math.round(Number(amount ?? 0) * 100), 0) / 100;
}
