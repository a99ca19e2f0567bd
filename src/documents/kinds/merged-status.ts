import { DocumentStatus, SignStatus } from './document-status';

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

type ClassTable = Readonly<Record<string, string>>;

const common: ClassTable = {
  'new 0': 'not_signed',
  'imported 0': 'not_signed',
  'draft 0': 'not_signed',
  'new 1': 'partial_signed',
  'imported 1': 'partial_signed',
  'end 2': 'success',
  'cancel 2': 'recall',
  'decline 2': 'decline',
  'undefined undefined': 'success',
};
const documents: ClassTable = {
  ...common,
  'new 2': 'new-signed',
  'imported 2': 'new-signed',
  'for_send 2': 'processing',
};
const orders: ClassTable = { ...common, 'send 2': 'processing' };

/** One caption for the document and its signature. */
export function getMergedStatusCaption(record?: StatusRecord | null): string {
  if (!record) {
    return '';
  }
  const { Status, StatusCaption = '' } = record;
  if (decided.includes(Status)) {
    return StatusCaption;
  }
  switch (record.SignStatus) {
    case SignStatus.not_signed:
      return 'на подписи';
    case SignStatus.partial_signed:
      return record.SignStatusCaption ?? '';
    case SignStatus.signed:
      return Status === 'new' || Status === 'imported' ? 'Подписан' : StatusCaption || 'Исполнен';
    default:
      return StatusCaption || 'Исполнен';
  }
}

/** The class that colours that caption. */
export function getMergedStatusCssClass(record?: StatusRecord | null, isOrder = false): string {
  if (!record) {
    return '';
  }
  const { Status, SignStatus } = record;
  return (isOrder ? orders : documents)[`${Status} ${SignStatus}`] ?? Status ?? '';
}
