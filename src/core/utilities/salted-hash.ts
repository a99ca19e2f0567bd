import { md5, sha1 } from '@noble/hashes/legacy.js';
import { sha256, sha384, sha512 } from '@noble/hashes/sha2.js';
import { bytesToHex, randomBytes, utf8ToBytes } from '@noble/hashes/utils.js';
import { bytesToBase64 } from './encoding';

const algorithms = { md5, sha1, sha256, sha384, sha512 };

/**
 * What the server keeps in place of a password or PIN.
 * The salt is plain text: a caller who got it in Base64 decodes it first.
 */
export function saltedHash(text: string, algorithm?: string | null, salt?: string | null): string {
  const name = (algorithm || 'md5').toLowerCase().replace('-', '');
  if (name === 'bsssha1') {
    const secret = base64Sha1(text);
    return salt ? `1;${base64Sha1(secret + salt)}1;${salt}` : secret;
  }
  if (!Object.hasOwn(algorithms, name)) {
    throw new Error(`Unknown hash algorithm: ${algorithm}`);
  }
  const hash = algorithms[name as keyof typeof algorithms];
  return bytesToHex(hash(utf8ToBytes(salt ? `${text}{${salt}}` : text)));
}

/** A new random salt. */
export function generateSalt(): string {
  return bytesToHex(randomBytes(16));
}

function base64Sha1(text: string): string {
  return bytesToBase64(sha1(utf8ToBytes(text)));
}
