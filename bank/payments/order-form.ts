import { dottedDay } from '../core/days.ts';
import type { Party, Transfer } from '../core/ledger.ts';
import type { Paper } from '../core/paper.ts';
import { ownBank } from '../core/requisites.ts';
import { describeTax } from './tax-fields.ts';

/** A payment order on paper: printed by itself, or behind a statement. */
export function orderForm({
  amount,
  at,
  docNumber,
  payer,
  payee,
  priority = '5',
  purpose,
  tax,
}: Transfer): Paper {
  return {
    title: `Платежное поручение № ${docNumber} от ${dottedDay(at)}`,
    facts: [ownBank.name],
    rows: [
      ['Сумма', amount],
      ...describeParty(payer, 'Плательщик', 'плательщика'),
      ...describeParty(payee, 'Получатель', 'получателя'),
      ['Очередность платежа', priority],
      ...describeTax(tax).map(({ caption, value }) => [caption, value]),
      ['Назначение платежа', purpose],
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
  return rows.flatMap(([caption, value]) => (value ? [[caption, value]] : []));
}
