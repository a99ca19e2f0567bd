/*
 * Lets a company take back a document through a second document, the request. The route checks
 * that the target can be recalled and saves the request, whose execution then cancels the target.
 */
import { Refusal } from '../bank.ts';
import type { Bank } from '../bank.ts';
import type { Routes } from '../core/area.ts';
import { Documents, isWorkedOn } from '../core/documents.ts';
import type { DocumentKind } from '../core/documents.ts';

/** Requests to take back a document that the bank still works on. */
export function recallRequests(bank: Bank): DocumentKind {
  return {
    title: 'Заявка на отзыв документа',
    working: 'send',
    processing: 0,
    // A returned text is the reason why the request fails, and undefined means success. The state
    // is checked again because the target may have been finished after the request was saved.
    execute: ({ companyId, cancelDocId, cause }) => {
      const document = bank.get(Documents).get(companyId, `${cancelDocId}`);
      if (!isWorkedOn(document)) {
        return 'Документ уже исполнен, отозвать его нельзя';
      }
      document.status = 'cancel';
      document.declineInfo = cause ? `${cause}` : undefined;
      document['recalledAt'] = Date.now();
      return undefined;
    },
  };
}

export const recall: Routes = {
  'POST rest/corp/request/process/ul_request_cancel': ({ bank, company, body }) => {
    const documents = bank.get(Documents);
    const document = documents.get(company.id, `${body.cancelDocId}`);
    if (!isWorkedOn(document) || !documents.kindOf(document.docType).recallable) {
      throw new Refusal('3015', 'Документ нельзя отозвать');
    }
    // The type comes after the spread, so the body can't replace it.
    const { docModule, docType, id } = documents.save(company.id, { ...body, docType: 'request_cancel' });
    return { docModule, docType, id };
  },
};
