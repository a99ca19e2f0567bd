import { Field, text as textOrEmpty } from '@/documents/fields';

// Currency control writes texts and flags otherwise than the bank's other documents.

/** One that isn't set stays out of the body. */
export const text: Field<string> = { ...textOrEmpty, write: (value) => value };

/** Written as a boolean, not as a text. */
export const flag: Field<boolean> = {
  read: (sent, key) => sent.text(key) === 'true',
  write: (value) => value,
};
