import { DocumentStatus, SignStatus } from './document-status';
import { DocumentStatusCaptions, StatusCaptionRow } from './document-status-captions';

/** The state of a document and of its signature, with the bank's captions for both. */
export interface StatusRecord {
  readonly Status?: DocumentStatus;
  readonly SignStatus?: SignStatus;
  readonly StatusCaption?: string;
  readonly SignStatusCaption?: string;
}

/** In these states the signature no longer matters. */
const decided: readonly (DocumentStatus | undefined)[] = [
  'rejected',
  'decline',
  'cancel',
  'for_sign_order_decline',
  'loading_error',
  'end',
];

/** What a state is called when the bank sends no caption for it. What only a statement knows has been carried out. */
function nameStatus(status?: DocumentStatus): string {
  switch (status) {
    case 'rejected':
    case 'decline':
    case 'for_sign_order_decline':
    case 'loading_error':
      return 'Отклонен';
    case 'cancel':
      return 'Отозван';
    case 'end':
    case undefined:
      return 'Исполнен';
    default:
      return 'В обработке';
  }
}

/** One caption for the document and its signature. */
export function getMergedStatusCaption(record?: StatusRecord | null): string {
  if (!record) {
    return '';
  }
  const { Status } = record;
  const StatusCaption = record.StatusCaption || nameStatus(Status);
  if (decided.includes(Status)) {
    return StatusCaption;
  }
  switch (record.SignStatus) {
    case SignStatus.not_signed:
      return 'на подписи';
    case SignStatus.partial_signed:
      return record.SignStatusCaption || 'Частично подписан';
    case SignStatus.signed:
      return Status === 'new' || Status === 'imported' ? 'Подписан' : StatusCaption;
    default:
      return StatusCaption;
  }
}

/** The class that colours that caption. */
export function getMergedStatusCssClass(record?: StatusRecord | null, isOrder = false): string {
  if (!record) {
    return '';
  }
  return findStatusCaption(record, isOrder)?.CssClass ?? record.Status ?? '';
}

/** The row of `DocumentStatusCaptions` for this state, if it has one. */
export function findStatusCaption(record: StatusRecord, isOrder = false): StatusCaptionRow | undefined {
  return DocumentStatusCaptions[isOrder ? 'Orders' : 'Documents'].find(
    (row) => row.DocStatus === record.Status && row.SignStatus === record.SignStatus,
  );
}
