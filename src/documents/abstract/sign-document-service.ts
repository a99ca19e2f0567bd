import { Observable } from 'rxjs';
import { DocumentReference } from '../kinds/document-identity';

/**
 * How signing ended:
 * - "signed": with the user's signature.
 * - "cancelled": the user gave up or declined, so there is none.
 * - "left": there is none either, but only because the user has left the page.
 * - "unknown": without a word from the bank. The signature may still come.
 */
export type SigningOutcome = 'signed' | 'cancelled' | 'left' | 'unknown';

export interface SigningOptions {
  /** Removes the user's signature instead. */
  deleteSignature?: boolean;
  /** The heading, where the usual one says too little. */
  title?: string;
  /** Whose payee and sum the dialog shows, where the signed document is about another one. */
  subject?: DocumentReference;
  /** What to say when the bank doesn't answer, where the signed document isn't one that the user finds in the history. */
  unanswered?: string;
  /** Only the certificates with these serials are offered. */
  allowedSerials?: readonly string[];
}

/** Lets the user sign documents. The signing layer provides it. */
export abstract class SignDocumentService {
  /**
   * Opens the signing dialog for documents of one kind and module. Delivers one outcome and completes. It shows its
   * own errors and then delivers `unknown`: callers only decide what follows.
   */
  abstract openSigning(
    documents: DocumentReference | readonly DocumentReference[],
    options?: SigningOptions,
  ): Observable<SigningOutcome>;

  /** Whether the user has any way to sign documents of this kind, or documents at all; true as well when the bank doesn't say. */
  abstract canSign(document?: DocumentReference): Observable<boolean>;
}
