import { Observable } from 'rxjs';
import { DocumentModelBase } from '@/documents';

/** How far a confirmation in PayControl has come. */
export interface PayControlTransferState {
  readonly State: 'pushSent' | 'confirmed' | 'declined' | 'unknown';
  /** The bank's words, such as why it was declined. */
  readonly StateDescription?: string;
}

/** Confirms a payment in PayControl without signing it. The app has none of its own: a release may provide one. */
export abstract class PayControlTransferService {
  abstract confirmTransfer(
    document: DocumentModelBase,
    usePush: boolean,
  ): Observable<PayControlTransferState>;
}
