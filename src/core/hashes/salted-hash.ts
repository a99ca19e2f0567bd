import { md5, sha1 } from '@noble/hashes/legacy.js';
import { sha256, sha384, sha512 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { bytesToBase64 } from '@/core/utilities';

const algorithms = { md5, sha1, sha256, sha384, sha512 };

/**
 * What the server keeps in place of a password or PIN.
 * The salt is plain text: a caller who got it in Base64 decodes it first.
 */
export function saltedHash(text: string, algorithm?: string | null, salt?: string | null): string {
  const name = normalName(algorithm);
  if (name === 'bsssha1') {
    const secret = base64Sha1(utf8ToBytes(text));
    return salt ? `1;${base64Sha1(utf8ToBytes(secret + salt))}1;${salt}` : secret;
  }
  if (!Object.hasOwn(algorithms, name)) {
    throw new Error(`Unknown hash algorithm: ${algorithm}`);
  }
  const hash = algorithms[name as keyof typeof algorithms];
  return bytesToHex(hash(utf8ToBytes(salt ? `${text}{${salt}}` : text)));
}

/** As `saltedHash`, for a server whose unsalted "BssSHA1" hashes were made of windows-1251 bytes. */
export function saltedHashWin1251(text: string, algorithm?: string | null, salt?: string | null): string {
  return normalName(algorithm) === 'bsssha1' && !salt
    ? base64Sha1(toWin1251(text))
    : saltedHash(text, algorithm, salt);
}

function normalName(algorithm?: string | null): string {
  return (algorithm || 'md5').toLowerCase().replace('-', '');
}

function base64Sha1(bytes: Uint8Array): string {
  return bytesToBase64(sha1(bytes));
}

/** Browsers can only read this encoding, so its table is read first. A character that it lacks becomes "?". */
function toWin1251(text: string): Uint8Array {
  const table = new TextDecoder('windows-1251').decode(Uint8Array.from({ length: 256 }, (_, byte) => byte));
  return Uint8Array.from([...text], (character) =>
    table.indexOf(table.includes(character) ? character : '?'),
  );
}
