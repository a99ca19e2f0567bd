import { ErrorCodeKind, ErrorModel } from '@/core/http';
import { DocumentReference } from '../kinds/document-identity';

/** The user has signed, but the bank takes the documents only when others have signed them, too. No failure of anybody. */
export class MissingSignaturesError extends ErrorModel {
  override ErrorText: string;

  constructor(readonly documents: readonly DocumentReference[]) {
    super();
    this.ErrorCode = ErrorCodeKind.Unknown;
    const subject = documents.length > 1 ? 'Документы подписаны' : 'Документ подписан';
    this.ErrorText = `${subject}, но для отправки в Банк требуется наложение необходимого количества подписей.`;
  }

  isAbout({ Id }: DocumentReference): boolean {
    return this.documents.some((document) => document.Id === Id);
  }
}
