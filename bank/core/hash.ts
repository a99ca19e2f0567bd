import { createHash } from 'node:crypto';

export const hash = (algorithm: string, text: string) =>
  createHash(algorithm).update(text, 'utf8').digest('hex');

/** What the bank keeps of a password or PIN. */
export function saltedHash(secret: string, algorithm: string, salt?: string): string {
  return hash(algorithm, salt ? `${secret}{${salt}}` : secret);
}
