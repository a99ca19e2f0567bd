import type { Type } from '@angular/core';
import type { AmountValue } from '@/core/utilities';

/** What a kind of documents says of itself in the history, where the usual won't do. */
export interface OperationSummary {
  readonly title?: string;
  readonly description?: string;
  /** What tells it from others of its kind, where neither a sum nor a purpose does. */
  readonly contents?: string;
  /** Whom the operation concerns, when that isn't the document's payee. */
  readonly contragentName?: string;
  /** Below 0 when it leaves the company. */
  readonly amount?: AmountValue;
  /** The money is only asked for: its sum has no plus. */
  readonly isRequested?: boolean;
  /** What arrives, when the document changes the currency. */
  readonly creditAmount?: AmountValue;
  /** Between the company's own products, the account's line also names the one that is paid. */
  readonly showProductCorrInfo?: boolean;
  /** Actions that its details offer once more among the requisites, if the document has them: their titles by code. */
  readonly detailActions?: Readonly<Record<string, string>>;
  /** The address that a tap on its row opens instead of the common details. */
  readonly page?: string;
  /** Draws its whole row instead of the common one; gets the `TransactionHistoryItem` as its input `model`. */
  readonly loadRow?: () => Promise<Type<unknown>>;
}
