/*
 * Checks how a document's state and signature become one caption and one CSS class. The first
 * cases send no caption, so the built-in names show; the last table gives both captions and reads
 * each record as a document and as an order.
 */
import { DocumentStatusInfo } from '../models/document-status-info';
import { DocumentStatus, SignStatus } from './document-status';
import { getMergedStatusCaption, getMergedStatusCssClass } from './merged-status';

const { not_signed, partial_signed, signed } = SignStatus;

it.each<[DocumentStatus | undefined, string]>([
  ['in_progress', 'В обработке'],
  ['for_pay', 'В обработке'],
  ['accepted', 'В обработке'],
  ['end', 'Исполнен'],
  [undefined, 'Исполнен'],
  ['decline', 'Отклонен'],
  ['cancel', 'Отозван'],
])('%s without a caption reads "%s"', (Status, caption) => {
  expect(getMergedStatusCaption({ Status, SignStatus: signed, StatusCaption: '' })).toBe(caption);
});

// An undefined state reads "Исполнен", so a state lost while reading the record would look carried
// out.
it('takes no state that only the bank knows for the end', () => {
  const record = new DocumentStatusInfo({ status: 'card_index', signStatus: '2' });
  expect(getMergedStatusCaption(record)).toBe('В обработке');
});

// A rejected document keeps "статус" though unsigned, because decided states return before the
// signature is looked at. A new one shows "статус" in no row: there the signature decides.
it.each<[DocumentStatus, SignStatus, caption: string, ofDocument: string, ofOrder: string]>([
  ['new', not_signed, 'на подписи', 'not_signed', 'not_signed'],
  ['new', partial_signed, 'подпись', 'partial_signed', 'partial_signed'],
  ['new', signed, 'Подписан', 'new-signed', 'new'],
  ['for_send', signed, 'статус', 'processing', 'for_send'],
  ['send', signed, 'статус', 'send', 'processing'],
  ['end', signed, 'статус', 'success', 'success'],
  ['rejected', not_signed, 'статус', 'rejected', 'rejected'],
])('%s with signature %i reads "%s"', (Status, signature, caption, ofDocument, ofOrder) => {
  const record = { Status, SignStatus: signature, StatusCaption: 'статус', SignStatusCaption: 'подпись' };
  expect(getMergedStatusCaption(record)).toBe(caption);
  expect([false, true].map((isOrder) => getMergedStatusCssClass(record, isOrder))).toEqual([
    ofDocument,
    ofOrder,
  ]);
});
