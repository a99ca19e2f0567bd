import type { Content } from 'pdfmake';
import type { Answer } from '../bank.ts';
import type { Document } from '../core/documents.ts';
import { pdf } from '../core/pdf.ts';
import { ownBank } from '../core/requisites.ts';

/** What is printed of any document, in this order. */
const captions: Record<string, string> = {
  docDate: 'Дата',
  amount: 'Сумма',
  accNumber: 'Счёт плательщика',
  corrFullname: 'Получатель',
  corrInn: 'ИНН получателя',
  corrAccNumber: 'Счёт получателя',
  corrBankBik: 'БИК банка получателя',
  description: 'Содержание',
};

/** Documents on paper, a page each. */
export function printForm(documents: readonly Document[]): Promise<Answer> {
  const name = `doc_ids_${documents.map(({ id }) => id).join('_')}.pdf`;
  return pdf(
    documents.map((document, index) => describe(document, index > 0)),
    name,
  );
}

function describe(document: Document, onNewPage: boolean): Content {
  const filled = Object.entries(captions).filter(([key]) => document[key]);
  return {
    pageBreak: onNewPage ? 'before' : undefined,
    stack: [
      { text: ownBank.name, margin: [0, 0, 0, 16] },
      { text: `Документ № ${document.docNumber}`, fontSize: 16, bold: true, margin: [0, 0, 0, 12] },
      { table: { widths: [150, '*'], body: filled.map(([key, caption]) => [caption, `${document[key]}`]) } },
    ],
  };
}
