import { dayOf, dottedDay } from '../core/days.ts';
import { taxKeys } from '../core/ledger.ts';
import type { TaxFields } from '../core/ledger.ts';

/** The tax fields of an order; none unless it goes to the budget. */
export function taxOf(order: Record<string, unknown>): TaxFields | undefined {
  const isToBudget = ['NALOG', 'TAMOZH'].includes(`${order['corrType']}`) || !!order['kbk'];
  return isToBudget ? Object.fromEntries(taxKeys.map((key) => [key, `${order[key] ?? ''}`])) : undefined;
}

/** Each field with its caption on paper and its name in bookkeepers' files. An empty one reads "0". */
export function describeTax(tax?: TaxFields): { caption: string; name: string; value: string }[] {
  if (!tax) {
    return [];
  }
  const { stat, kbk, okato, ground, tax1, tax2, tax3, taxdocnum, taxdocdate = '', uin } = tax;
  const fields: [caption: string, name: string, value?: string][] = [
    ['Статус плательщика', 'СтатусСоставителя', stat],
    ['КБК', 'ПоказательКБК', kbk],
    ['ОКТМО', 'ОКАТО', okato],
    ['Основание платежа', 'ПоказательОснования', ground],
    [
      'Налоговый период',
      'ПоказательПериода',
      [tax1, tax2, tax3].filter((part) => part && part !== '0').join('.'),
    ],
    ['Номер документа', 'ПоказательНомера', taxdocnum],
    [
      'Дата документа',
      'ПоказательДаты',
      /^\d{4}-/.test(taxdocdate) ? dottedDay(dayOf(taxdocdate)) : taxdocdate,
    ],
    ['Код (УИН)', 'Код', uin],
  ];
  return fields.map(([caption, name, value]) => ({ caption, name, value: value || '0' }));
}
