import { ErrorModel } from '@/core/http';
import { DocumentDeclinedError } from '../service/document-declined-error';
import { MissingSignaturesError } from '../service/missing-signatures-error';

export type ActionStep = 'save' | 'sign' | 'send' | 'confirm';

const steps = {
  create_new: ['save'],
  save_template: ['save'],
  send_to_signing: ['save'],
  only_save: ['save'],
  only_sign: ['sign'],
  sign_on_client: ['sign'],
  sign_without_send: ['save', 'sign'],
  sign_and_send: ['sign', 'send'],
  save_and_sign: ['save', 'sign', 'send'],
  save_template_and_sign: ['save', 'sign', 'send'],
  send: ['confirm'],
} as const;

/** What a button of a document's form does. */
export type FormAction = keyof typeof steps;

/** The actions, step by step. */
export const actionSteps: Readonly<Record<FormAction, readonly ActionStep[]>> = steps;

/** The action of a code from the bank or a setting, in whichever case; nothing for one that forms don't have. */
export function toFormAction(code: string): FormAction | undefined {
  return (Object.keys(steps) as FormAction[]).find((action) => action === code.toLowerCase());
}

/** What an action came to. Only with "sent" does the bank work on the document. */
export interface ActionOutcome {
  /** The button that was pressed. */
  readonly action: FormAction;
  /**
   * - "saved", "signed", "sent": the action did all that it was to do.
   * - "unsent": signed, but the bank didn't take the document, or didn't say so. It may wait for others to sign it.
   * - "unsigned": saved, and the user had left the form before it came to signing.
   * - "cancelled": the user didn't sign or confirm. Only those who ask for it hear of this.
   */
  readonly result: 'saved' | 'signed' | 'sent' | 'unsent' | 'unsigned' | 'cancelled';
  /** Where the user finds the document that is unsigned: "в истории". */
  readonly place?: string;
  /** Why the document is unsent. */
  readonly refusal?: ErrorModel;
}

/** The bank's answer to somebody who may sign documents but not send them. */
export function isSendingForbidden(refusal?: ErrorModel): boolean {
  return refusal?.ErrorCode === 3004;
}

/** The document is signed and waits: another try may bring it to the bank. */
export function canSendAgain({ result, refusal }: ActionOutcome): boolean {
  const isFinal = refusal instanceof DocumentDeclinedError || refusal instanceof MissingSignaturesError;
  return result === 'unsent' && !isSendingForbidden(refusal) && !isFinal;
}
