import type { Answer } from '../bank.ts';
import { dayOf, dottedDay } from '../core/days.ts';
import type { Document, Documents } from '../core/documents.ts';
import type { Paper } from '../core/paper.ts';
import { pdf } from '../core/pdf.ts';
import { ownBank } from '../core/requisites.ts';

/** What is printed of a document whose kind has no form of its own, in this order. */
const captions: Record<string, string> = {
  amount: 'Сумма',
  accNumber: 'Счёт плательщика',
  corrFullname: 'Получатель',
  corrInn: 'ИНН получателя',
  corrAccNumber: 'Счёт получателя',
  corrBankBik: 'БИК банка получателя',
  description: 'Содержание',
};

/** Documents on paper, a page each. */
export function printForm(documents: Documents, printed: readonly Document[]): Promise<Answer> {
  return pdf(
    printed.map((document) => documents.kindOf(document.docType).print?.(document) ?? plainForm(document)),
    `doc_ids_${printed.map(({ id }) => id).join('_')}.pdf`,
  );
}

function plainForm(document: Document): Paper {
  const rows = Object.entries(captions)
    .filter(([key]) => document[key])
    .map(([key, caption]) => [caption, key === 'amount' ? Number(document[key]) : `${document[key]}`]);
  return {
    title: `Документ № ${document.docNumber}`,
    facts: [ownBank.name],
    rows: [['Дата', dottedDay(dayOf(document.docDate))], ...rows],
  };
}
