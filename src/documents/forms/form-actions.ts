/** How far a signed document came: the bank has it, refused it, or doesn't let the user send documents. */
export type Sending = 'sent' | 'refused' | 'forbidden';

/** What an action of a form came to. */
export interface ActionOutcome {
  /** What was really done: the button's own action, or less. */
  readonly action: string;
  /** Absent when nothing was to be sent. */
  readonly sending?: Sending;
}

/** What the buttons of document forms do, step by step. */
export const actionSteps: Readonly<Record<string, readonly ('save' | 'sign' | 'send')[] | undefined>> = {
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
};

/** What to say about an outcome; `ending` makes the verbs agree with the subject. */
export function describeOutcome(
  { action, sending }: ActionOutcome,
  subject: string,
  ending: string,
): string | undefined {
  const signed = `${subject} успешно подписан${ending}.`;
  switch (action) {
    case 'only_save':
      return `${subject} сохранен${ending}.`;
    case 'save_and_sign':
      return `${subject} отправлен${ending} в банк.`;
    case 'sign_on_client':
      return signed;
    case 'sign_without_send':
      return sending === 'forbidden' ? `${signed} Недостаточно прав для отправки документа в Банк.` : signed;
    default:
      return undefined;
  }
}
