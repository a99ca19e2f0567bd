import { AmountValue } from '@/core/utilities';
import type { DocumentModelBase } from './document-model-base';
import { MoneyDocumentModel } from './money-document-model';

/** A document of any kind: most kinds lack some of this. */
export type AnyDocument = DocumentModelBase & Partial<Omit<MoneyDocumentModel, keyof DocumentModelBase>>;

/** A document in a few words, as the user reads it in lists and before signing. */
export interface DocumentSubject {
  /** Who is paid. A document that asks for something says what it is. */
  readonly title: string;
  /** Below 0 when it leaves the company; absent when no money moves. */
  readonly money?: AmountValue;
}

/** What the document's kind says of it in `createSummary`, or else its payee, title and amount. */
export function describeDocument(
  document: AnyDocument,
  payee = document.Contragent?.Fullname,
): DocumentSubject {
  const { amount, title } = document.createSummary();
  const sum = amount?.Amount ?? getAmount(document);
  const currency = amount?.Currency || document.CorrAccCurrIso || document.CurrCodeIso || '';
  return {
    title: title || (document.IsOrder && document.Title) || payee || document.Title || '',
    money: sum === undefined ? undefined : new AmountValue(sum, currency),
  };
}

function getAmount(document: AnyDocument): number | undefined {
  if (!(document instanceof MoneyDocumentModel)) {
    return Number(document.Amount) || undefined;
  }
  const amount = Math.abs(document.Amount);
  if (document.IsOrder && !amount) {
    return undefined;
  }
  return document.DocType === 'doc_payment_request_outgoing' ? amount : -amount;
}
