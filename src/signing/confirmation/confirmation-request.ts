import { ConfirmationData, readConfirmation } from './confirmation-data';
import { OtpSecurityModel, SecurityModel } from './security-model';

/** A confirmation that the bank waits for: of which document, in which way, and how far the user has come. */
export class ConfirmationRequest {
  readonly SecurityModel: SecurityModel;
  /** What the bank tells about the document, as it sent it. */
  readonly DisplayedFields: object;

  constructor(
    readonly DocumentId: string,
    data: ConfirmationData,
  ) {
    this.SecurityModel = readConfirmation(data);
    this.DisplayedFields = data.displayedFields ?? {};
  }
}

/** Where the bank is asked how a document is to be confirmed; on a restart it sends a new code. */
export function toConfirmationRequestUrl(url: string, documentId: string, isRestart = false): string {
  const query = `doc_id=${encodeURIComponent(documentId)}${isRestart ? '&restart=true' : ''}`;
  return `${url}${url.includes('?') ? '&' : '?'}${query}`;
}

/** The user's code as the bank checks it. */
export function toConfirmationCheckDto({ DocumentId, SecurityModel: model }: ConfirmationRequest) {
  return {
    docId: DocumentId,
    type: model.Type,
    result: model.Input,
    token_id: model instanceof OtpSecurityModel ? model.SelectedToken?.Id : undefined,
  };
}
