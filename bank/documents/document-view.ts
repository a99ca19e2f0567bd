/*
 * Turns a stored document into the record that the app gets, with captions, stamps and possible
 * actions. stateActions derives actions from status and signatures, and describe adds those of the
 * kind and drops signing where the user can't sign or has done so. ChangeStamps remembers the
 * content last read and notices changes by comparing.
 */
import type { Bank } from '../bank.ts';
import { Documents, isWorkedOn } from '../core/documents.ts';
import type { Document, DocumentKind } from '../core/documents.ts';
import type { User } from '../core/users.ts';
import { Attachments } from './attachments.ts';

const statusCaptions: Record<string, string> = {
  new: 'Новый',
  imported: 'Импортирован',
  for_send: 'В обработке',
  send: 'Отправлен',
  end: 'Исполнен',
  decline: 'Отклонен',
  cancel: 'Отозван',
};
/**
 * The index is signStatus: 0, 1 or 2.
 */
const signCaptions = ['Не подписан', 'Частично подписан', 'Подписан'];
const signingActions = ['sign_on_client', 'sign_and_send'];

/** When documents last changed. Whoever changes one, or its files, needn't say so: the next reader finds it changed. */
class ChangeStamps {
  private readonly known = new Map<string, { content: string; stamp: string }>();
  private readonly bank: Bank;

  constructor(bank: Bank) {
    this.bank = bank;
  }

  of({ companyId, createStamp, id }: Document): string {
    // Read anew because the caller may hold an altered copy: lastOfKinds rewrites docDate, which
    // would look like a change.
    const document = this.bank.get(Documents).get(companyId, id);
    // The file list is included so that adding or deleting a file counts as a change.
    const content = JSON.stringify([document, this.bank.get(Attachments).listOf(id)]);
    const known = this.known.get(id);
    if (known?.content === content) {
      return known.stamp;
    }
    // A first reading has nothing to compare with and gives the creation stamp. Later the stamp is
    // the time of the reading that found the change.
    const stamp = known ? new Date().toISOString() : createStamp;
    this.known.set(id, { content, stamp });
    return stamp;
  }
}

/** A document as lists and pages show it, with what the user can do with it. */
export function describe(bank: Bank, document: Document, user?: User): object {
  const { companyId: _, sentAt, recalledAt, signedBy, ...fields } = document;
  const kind = bank.get(Documents).kindOf(document.docType);
  // Without a user this is undefined, and no action is filtered out.
  const isDone = user && (user.mayNotSign || signedBy?.includes(user.login));
  const actions = [...stateActions(document, kind), ...(kind.actions ?? [])];
  return {
    ...fields,
    signStatus: String(document.signStatus),
    statusCaption: statusCaptions[document.status],
    signStatusCaption: signCaptions[document.signStatus],
    createstamp: document.createStamp,
    changestamp: bank.get(ChangeStamps).of(document),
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
    // Indexed by signStatus: a draft signed in part (1) can be signed further or lose its
    // signatures, and only a fully signed one (2) can be sent.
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
  // The Russian format puts a comma between date and time, which is removed here.
  return date.toLocaleString('ru-RU').replace(',', '');
}
