import type { Call } from '../core/area.ts';
import { dayOf, inDays, isoDay } from '../core/days.ts';
import { Ledger } from '../core/ledger.ts';
import { findCard } from './checks.ts';

/** What was paid with a card in a period, or ever. The account's lines name the card by its last digits. */
export function cardStatement({ bank, company, query }: Pick<Call, 'bank' | 'company' | 'query'>) {
  const { number, cardNumber, currency } = findCard(bank, company.id, query.get('card_id'));
  const [from, to] = [query.get('dateFrom') ?? '1970-01-01', query.get('dateTo') ?? isoDay(new Date())];
  return bank
    .get(Ledger)
    .lines(number, dayOf(from), inDays(1))
    .filter(({ at, purpose }) => isoDay(at) <= to && purpose.includes(`*${cardNumber.slice(-4)}`))
    .map(({ id, at, amount, debit, payee }) => ({
      id,
      date: isoDay(at),
      amount: (debit ? -amount : amount).toFixed(2),
      currency,
      description: payee.name,
    }));
}
