import type { DocumentModelBase } from '@/documents';
import type { ProductBaseModel } from '@/products';
import type { StatementLine } from '../statements/statement-line';

/** One operation: a document, a line of a statement, or a document with the line that it made. */
export class HistoryMergeItem {
  constructor(
    readonly Document?: DocumentModelBase,
    readonly Transaction?: StatementLine,
    /** The company's product whose balance it changes. */
    readonly Product?: ProductBaseModel,
    /** The product that the money goes to, when the company moves it between its own. */
    readonly ProductCorr?: ProductBaseModel,
  ) {}

  get Date(): Date | undefined {
    const { Transaction, Document } = this;
    return Transaction ? (Transaction.ExecuteDateBank ?? Transaction.DocDate) : Document?.DocDate;
  }
}
