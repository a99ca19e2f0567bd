import { md5, sha1 } from '@noble/hashes/legacy.js';
import { bytesToHex, randomBytes, utf8ToBytes } from '@noble/hashes/utils.js';
import { bytesToBase64, utf8ToBase64 } from '@/core/utilities';

/** Proves that the caller knows the password: a UsernameToken of WS-Security in one header, good for one request. */
export function createWsseHeader(username: string, password: string): string {
  const nonce = bytesToHex(md5(randomBytes(16)));
  const created = new Date().toISOString().replace(/\.\d+Z$/, '+0000');
  const digest = bytesToBase64(sha1(utf8ToBytes(nonce + created + password)));
  const parameters = {
    Username: username,
    PasswordDigest: digest,
    Nonce: utf8ToBase64(nonce),
    Created: created,
  };
  const written = Object.entries(parameters).map(([name, value]) => `${name}="${value}"`);
  return `UsernameToken ${written.join(', ')}`;
}
