import { names } from './names';

export const DocumentStatus = names(
  'new',
  'draft',
  'delete',
  'end',
  'decline',
  'cancel',
  'in_progress',
  'imported',
  'send',
  'for_send',
  'for_pay',
  'for_accept',
  'accepted',
  'for_sign_order_decline',
  'for_sign_order_accept',
  'rejected',
  'loading_error',
);
export type DocumentStatus = keyof typeof DocumentStatus;

/** How far a document is signed. */
export enum SignStatus {
  not_signed = 0,
  partial_signed = 1,
  signed = 2,
}
