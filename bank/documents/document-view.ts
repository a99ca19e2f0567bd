import { isWorkedOn } from '../core/documents.ts';
import type { Document, DocumentKind } from '../core/documents.ts';
import type { User } from '../core/users.ts';

const statusCaptions: Record<string, string> = {
  new: 'Новый',
  imported: 'Импортирован',
  for_send: 'В обработке',
  send: 'Отправлен',
  end: 'Исполнен',
  decline: 'Отклонен',
  cancel: 'Отозван',
};
const signCaptions = ['Не подписан', 'Частично подписан', 'Подписан'];
const signingActions = ['sign_on_client', 'sign_and_send'];

/** A document as lists and pages show it, with what the user can do with it. */
export function describe(document: Document, kind: DocumentKind, user?: User): object {
  const { companyId: _, sentAt, recalledAt, signedBy, ...fields } = document;
  const isDone = user && (user.mayNotSign || signedBy?.includes(user.login));
  const actions = [...stateActions(document, kind), ...(kind.actions ?? [])];
  return {
    ...fields,
    signStatus: String(document.signStatus),
    statusCaption: statusCaptions[document.status],
    signStatusCaption: signCaptions[document.signStatus],
    createstamp: document.createStamp,
    registerStamp: sentAt && toStamp(new Date(sentAt)),
    declineStamp: recalledAt && toStamp(new Date(Number(recalledAt))),
    actions: isDone ? actions.filter((action) => !signingActions.includes(action)) : actions,
  };
}

function stateActions(
  document: Document,
  { recallable, draftActions = [], pendingActions = [] }: DocumentKind,
): string[] {
  const common = [...(isWorkedOn(document) ? pendingActions : []), 'view', 'create', 'print'];
  if (document.status === 'new' || document.status === 'imported') {
    const further = [
      ['update', 'delete', 'sign_on_client', ...draftActions],
      ['sign_on_client', 'delete_sign'],
      ['send', 'delete_sign'],
    ];
    return [...common, ...further[document.signStatus]];
  }
  if (document.status === 'cancel' && recallable) {
    return [...common, 'show_request_cancel'];
  }
  return isWorkedOn(document) && recallable ? [...common, 'request_cancel'] : common;
}

/** 05.03.2026 14:07:59 */
function toStamp(date: Date): string {
  return date.toLocaleString('ru-RU').replace(',', '');
}
