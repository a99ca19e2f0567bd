import { Observable, map } from 'rxjs';
import { ErrorModel, ResponseEnvelope, readRemarkedData } from '@/core/http';
import { ServerRecord, unwrapFirstList } from '@/core/utilities';
import { DocumentType } from '../kinds/document-type';

/** What the bank answers when it has saved a document. */
export interface SavedDocument {
  id?: string | number;
  /** Goes before `id` where both are there. */
  ownerId?: string | number;
  /** The template that was made with the document. */
  template?: { id?: string | number };
}

/** The answer to a request that makes a document. Only an id proves that the bank has made it. */
export function readSaved(
  answer: Observable<ResponseEnvelope<SavedDocument | null>>,
): Observable<SavedDocument> {
  return readRemarkedData(answer).pipe(
    map((saved) => {
      if (saved && (saved.ownerId || saved.id || saved.template?.id)) {
        return saved;
      }
      const sent = new ServerRecord(saved);
      const isRefusal = sent.has('errorText') || sent.has('warningText');
      throw new ErrorModel(isRefusal ? (saved as object) : undefined);
    }),
  );
}

/** Under which name the bank lists documents of these kinds. The others stand first in its answer. */
const listNames: Partial<Record<DocumentType, string>> = {
  doc_invoice: 'invoiceDoc',
  doc_pay_selffree: 'selfFreeDocument',
  doc_service: 'paymentServiceDocument',
  doc_pay_transfer_rur: 'payTransferRurDocument',
  request_lock_card: 'lockCardDocument',
  request_unlock_card: 'unlockCardDocument',
  doc_pay_p2p: 'p2PDocument',
};

/** The documents in the answer to a question by ids. */
export function unwrapDocuments(answer: object | null, kind?: DocumentType): object[] {
  const name = kind && listNames[kind];
  return name ? new ServerRecord(answer).list(name) : unwrapFirstList<object>(answer);
}
