import { Field, text as textOrEmpty } from '@/documents/fields';

// Currency control writes texts and flags otherwise than the bank's other documents.

/** A text that stays out of the body as long as it isn't set. */
export const text: Field<string> = { ...textOrEmpty, write: (value) => value };

/** Written as a boolean, not as a text. */
export const flag: Field<boolean> = {
  read: (sent, key) => sent.text(key) === 'true',
  write: (value) => value,
};
