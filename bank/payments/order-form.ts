/*
 * Turns a transfer or a ledger entry into the rows of a printed payment order: the sum, both
 * parties, the tax fields and the purpose. Rows that have no value for a party are left out, and
 * the bank's mark appears when a day of execution is given.
 */
import { dottedDay } from '../core/days.ts';
import type { Entry, Party, Transfer } from '../core/ledger.ts';
import type { Paper } from '../core/paper.ts';
import { ownBank } from '../core/requisites.ts';
import { inWords } from '../core/words.ts';
import { describeTax } from './tax-fields.ts';

/**
 * The sixth to eighth digits of an account number are its currency: 40702 810 600000004821 is in
 * rubles, so its sum is also written in words.
 */
const rubleCode = '810';

/** A payment order on paper: printed by itself, or behind a statement. It bears the mark of the day of its execution. */
export function orderForm(order: Transfer | Entry, executedAt?: Date): Paper {
  const { amount, at, docNumber, payer, payee, priority = '5', purpose, tax } = order;
  // An `account` on the order itself wins; without one the payer's is used.
  const { account } = { account: payer.account, ...order };
  return {
    title: `Платежное поручение № ${docNumber} от ${dottedDay(at)}`,
    facts: [ownBank.name],
    rows: [
      ['Сумма', amount],
      ...(account.slice(5, 8) === rubleCode ? [['Сумма прописью', inWords(amount)]] : []),
      ...describeParty(payer, 'Плательщик', 'плательщика'),
      ...describeParty(payee, 'Получатель', 'получателя'),
      ['Очередность платежа', priority],
      ...describeTax(tax).map(({ caption, value }) => [caption, value]),
      ['Назначение платежа', purpose],
      ...(executedAt
        ? [['Отметки банка', `ИСПОЛНЕНО ${dottedDay(executedAt)}. ${ownBank.name}, БИК ${ownBank.bik}`]]
        : []),
    ],
  };
}

function describeParty(party: Party, who: string, whose: string): string[][] {
  const rows: [caption: string, value?: string][] = [
    [who, party.name],
    [`ИНН ${whose}`, party.inn],
    [`КПП ${whose}`, party.kpp],
    [`Счет ${whose}`, party.account],
    [`Банк ${whose}`, party.bankName],
    [`БИК банка ${whose}`, party.bankBik],
    [`Счет банка ${whose}`, party.bankCorrAccount],
  ];
  // Undefined and empty values both drop their row.
  return rows.flatMap(([caption, value]) => (value ? [[caption, value]] : []));
}
