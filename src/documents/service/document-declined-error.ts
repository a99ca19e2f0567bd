import { ErrorCodeKind, ErrorModel } from '@/core/http';
import { DocumentModelBase } from '../models/document-model-base';

/** A document reached the bank, and the bank won't carry it out. Sending it again doesn't help. */
export class DocumentDeclinedError extends ErrorModel {
  constructor({ DeclineInfo }: DocumentModelBase, title = 'Документ отклонен банком') {
    super();
    this.ErrorCode = ErrorCodeKind.Unknown;
    this.ErrorTitle = title;
    this.ErrorText = DeclineInfo || 'Банк не назвал причину.';
  }
}
