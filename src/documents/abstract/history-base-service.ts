import { Observable } from 'rxjs';
import { DocumentReference } from '../kinds/document-identity';
import { DocumentStatus, SignStatus } from '../kinds/document-status';
import { DocumentType } from '../kinds/document-type';
import { DocumentModelBase } from '../models/document-model-base';

export interface StatusWatch {
  /** The document, or whatever carries its identity. Several are watched until all have ended. */
  docIdentity: DocumentReference | readonly DocumentReference[];
  /** Balances are read again once the document is carried out. */
  checkBalance?: boolean;
  /** States that end the watch besides the usual ones. */
  endStatus?: readonly DocumentStatus[];
  endSignStatus?: readonly SignStatus[];
  /** The watch goes on while the bank has only received the document. */
  untilDecided?: boolean;
  /** The pause before each question, in ms; 10 s unless given. */
  interval?: number;
  /** No question begins later than this many ms after the start; two minutes unless given. */
  timeout?: number;
}

/** What the company did so far. The history provides it. */
export abstract class HistoryBaseService {
  /** Delivers one value: the document, or undefined when there is none. */
  abstract getDocument(
    document: DocumentReference,
    allowCache?: boolean,
  ): Observable<DocumentModelBase | undefined>;

  /** The payment order that a line of a statement would make. */
  abstract getStatementDocumentById(lineId: string): Observable<DocumentModelBase | undefined>;

  /** Says that a document changed; lists that show its kind are read again. */
  abstract updateDocument(change?: { docType?: DocumentType; id?: string }): void;

  abstract toDocumentListChange(): void;

  abstract onDocumentListChange(): Observable<void>;

  abstract deleteDocument(id: string): Observable<void>;

  abstract deleteDocuments(ids: readonly string[]): Observable<void>;

  /**
   * Follows a document until the bank has finished with it, and delivers it then; fails when a question does. Runs
   * without subscribers too.
   */
  abstract checkStatusChange(watch: StatusWatch): Observable<DocumentModelBase>;
}
