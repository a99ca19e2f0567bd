import { DocumentEndpoints } from '@/core/settings';
import { DocumentModelBase, getMergedStatusCaption, getMergedStatusCssClass } from '@/documents/basic';

export interface OperationStatus {
  readonly caption: string;
  /** The signature's own caption, where it isn't part of the other. */
  readonly signCaption: string;
  readonly cssClass: string;
}

const classes: Readonly<Record<string, string | undefined>> = {
  delete: 'danger',
  decline: 'danger',
  rejected: 'danger',
  cancel: 'danger',
  draft: 'warning',
  for_send: 'warning',
  new: 'warning',
  end: 'success',
  send: 'success',
};

/** With a reason, these are refusals that the user should read. */
const refusals = ['decline', 'rejected', 'send', 'cancel', 'draft'];
const orderRefusals = ['decline', 'for_sign_order_decline', 'rejected', 'cancel'];

/** What an operation's row says of its state. What only a statement knows has been carried out. */
export function getOperationStatus(document?: DocumentModelBase): OperationStatus {
  const { UseMergedStatuses, UseMergedStatusesOrders } = DocumentEndpoints.Instance.DocumentOptions;
  const { Status, IsOrder = false } = document ?? {};
  const isMerged = UseMergedStatuses || (IsOrder && UseMergedStatusesOrders);
  if (!Status) {
    return { caption: isMerged ? 'Исполнен' : '', signCaption: '', cssClass: isMerged ? 'success' : '' };
  }
  return isMerged
    ? {
        caption: getMergedStatusCaption(Status),
        signCaption: '',
        cssClass: getMergedStatusCssClass(Status, IsOrder),
      }
    : {
        caption: Status.StatusCaption,
        signCaption: Status.SignStatusCaption,
        cssClass: classes[Status.Status ?? ''] ?? '',
      };
}

/** How far an operation is, whatever words the settings have for that. */
export type OperationStage = 'new' | 'signed' | 'process' | 'end' | 'decline' | 'cancel';

const stages: Readonly<Record<string, OperationStage | undefined>> = {
  new: 'signed',
  imported: 'signed',
  for_send: 'process',
  send: 'process',
  in_progress: 'process',
  end: 'end',
  decline: 'decline',
  rejected: 'decline',
  cancel: 'cancel',
};

/** "new" waits for a signature, "signed" for being sent. What only a statement knows has been carried out. */
export function getOperationStage(document?: DocumentModelBase): OperationStage | undefined {
  const { Status } = document ?? {};
  if (!Status) {
    return 'end';
  }
  return Status.ForSign ? 'new' : stages[Status.Status ?? ''];
}

export function isRefusalShown({ Status, IsOrder }: DocumentModelBase): boolean {
  const shown = IsOrder ? orderRefusals : refusals;
  return !!Status?.DeclineInfo && shown.includes(Status.Status ?? '');
}
