import { ErrorCodeKind, ErrorModel } from '@/core/http';
import { DocumentModelBase } from '../models/document-model-base';
import { nameSubject } from '../models/name-document';

/**
 * A document reached the bank, and the bank won't carry it out. Sending it again doesn't help. The user may be at
 * something else by now, so it names the document, or the one that it was about.
 */
export class DocumentDeclinedError extends ErrorModel {
  constructor(document: DocumentModelBase, title = 'Документ отклонен банком', subject = document) {
    super();
    this.ErrorCode = ErrorCodeKind.Unknown;
    this.ErrorTitle = title;
    const reason = document.DeclineInfo || 'Банк не назвал причину.';
    this.ErrorText = `${nameSubject(subject).join(', ')}. ${reason}`;
  }
}
