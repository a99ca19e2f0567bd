import { Observable } from 'rxjs';
import { InfoRowModel } from '@/ui/kit';
import { DocumentModelBase } from '../models/document-model-base';

/** What the bank can have warnings about. */
export interface WarnedRequest {
  IgnoreWarnings?: boolean;
}

/** What the user reads of a document before confirming it. */
export interface ConfirmationRequisites {
  readonly Title?: string;
  readonly Amount?: number | null;
  /** The currency of the amount; rubles if absent. */
  readonly Currency?: string;
  readonly Fields?: readonly InfoRowModel[];
  /** The words with which the user gives up on the full screen. */
  readonly CancelText?: string;
}

/** Lets the user answer to what the bank asks back. The signing layer provides it. */
export abstract class AbstractConfirmationManager {
  /**
   * Runs an operation. When the bank only has warnings, the user reads them and may go on: then `IgnoreWarnings` is
   * set on the request and the operation runs once more. Ends without a value when the user doesn't. Who has left isn't
   * asked: they would take the question for another document's, and theirs stays unsigned.
   */
  abstract handleWarnings<Request extends WarnedRequest, Result>(
    operation: (request: Request) => Observable<Result>,
    request: Request,
    hasLeft?: () => boolean,
  ): Observable<Result>;

  /**
   * Has a saved document confirmed, with a code if the bank wants one. Delivers once when it is confirmed, and ends
   * without a value when the user gives up. Failures are the caller's to show, and so is closing a dialog that stays.
   */
  abstract openConfirm(
    documentId: string,
    requisites?: ConfirmationRequisites | null,
    closeOnSuccess?: boolean,
    title?: string,
  ): Observable<void>;

  /** As `openConfirm`, on the whole screen. A user who runs out of attempts is logged out. */
  abstract openSecurity(documentId: string, requisites?: ConfirmationRequisites | null): Observable<void>;

  /** Asks for the user's consent without a code, and without the bank. Delivers once if the user gives it. */
  abstract showOnlySubmitConfirmation(
    requisites?: ConfirmationRequisites | null,
    closeOnSubmit?: boolean,
  ): Observable<void>;

  /** Has a payment confirmed in PayControl, by a push notice or offline. Delivers once; a declined one fails. */
  abstract confirmPayControl(document: DocumentModelBase, usePush: boolean): Observable<void>;
}
