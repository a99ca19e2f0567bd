/*
 * Turns a list of ids into one PDF, with a paper for each id in the order given. An id is first
 * tried as a ledger line on one of the company's own accounts or deposits, which prints as an
 * order. Otherwise it is looked up among the company's documents and printed by its kind, or as a
 * plain table of captions.
 */
import type { Answer, Bank } from '../bank.ts';
import { dayOf, dottedDay } from '../core/days.ts';
import { Documents } from '../core/documents.ts';
import type { Document } from '../core/documents.ts';
import { Ledger } from '../core/ledger.ts';
import type { Paper } from '../core/paper.ts';
import { pdf } from '../core/pdf.ts';
import { ownBank } from '../core/requisites.ts';
import { orderForm } from '../payments/order-form.ts';
import { Accounts } from '../products/accounts.ts';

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

/** Documents on paper, a page each. What only a statement knows is named by its line. */
export function printForm(bank: Bank, companyId: string, ids: readonly string[]): Promise<Answer> {
  const papers = ids.map((id) => operationForm(bank, companyId, id) ?? documentForm(bank, companyId, id));
  return pdf(papers, `doc_ids_${ids.join('_')}.pdf`);
}

function operationForm(bank: Bank, companyId: string, id: string): Paper | undefined {
  // The ledger is asked by id alone, without the company, so ownership has to be checked through
  // the account of the line.
  const line = bank.get(Ledger).line(id);
  const { accounts, deposits } = bank.get(Accounts);
  const isOwn = [...accounts, ...deposits].some(
    (product) => product.companyId === companyId && product.number === line?.account,
  );
  // Undefined sends the caller on to the documents, both for an unknown line and for one on
  // another company's account.
  return line && isOwn ? orderForm(line, line.at) : undefined;
}

function documentForm(bank: Bank, companyId: string, id: string): Paper {
  const documents = bank.get(Documents);
  const document = documents.get(companyId, id);
  // The plain form also steps in when a kind's own print returns nothing.
  return (
    documents.kindOf(document.docType).print?.(document) ?? plainForm(document, documents.nameOf(document))
  );
}

function plainForm(document: Document, title: string): Paper {
  // Missing, empty and zero fields leave no row. The amount stays a number, while the other values
  // become text.
  const rows = Object.entries(captions)
    .filter(([key]) => document[key])
    .map(([key, caption]) => [caption, key === 'amount' ? Number(document[key]) : `${document[key]}`]);
  return {
    title,
    facts: [ownBank.name],
    rows: [['Дата', dottedDay(dayOf(document.docDate))], ...rows],
  };
}
