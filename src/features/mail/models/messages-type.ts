const messagesTypes = ['inbox', 'outbox', 'unread', 'drafts'] as const;

/** The lists of letters, as addresses name them. */
export type MessagesType = (typeof messagesTypes)[number];

export function toMessagesType(name?: string): MessagesType {
  return messagesTypes.find((type) => type === name) ?? 'inbox';
}

/** Whether the list of this name holds letters from the bank. */
export function isFromBank(type?: string): boolean {
  return type === 'inbox' || type === 'unread';
}
