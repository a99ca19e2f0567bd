import { isWorkedOn } from '../core/documents.ts';
import type { Document, DocumentKind } from '../core/documents.ts';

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

/** A document as lists and pages show it, with what the user can do with it. */
export function describe(document: Document, kind: DocumentKind): object {
  const { companyId: _, sentAt, recalledAt, ...fields } = document;
  return {
    ...fields,
    signStatus: String(document.signStatus),
    statusCaption: statusCaptions[document.status],
    signStatusCaption: signCaptions[document.signStatus],
    createstamp: document.createStamp,
    registerStamp: sentAt && toStamp(new Date(sentAt)),
    declineStamp: recalledAt && toStamp(new Date(Number(recalledAt))),
    actions: [...stateActions(document, kind), ...(kind.actions ?? [])],
  };
}

function stateActions(
  document: Document,
  { recallable, draftActions = [], pendingActions = [] }: DocumentKind,
): string[] {
  const common = [...(isWorkedOn(document) ? pendingActions : []), 'view', 'create', 'print'];
  if (document.status === 'new' || document.status === 'imported') {
    return document.signStatus === 2
      ? [...common, 'send', 'delete_sign']
      : [...common, 'update', 'delete', 'sign_on_client', ...draftActions];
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
