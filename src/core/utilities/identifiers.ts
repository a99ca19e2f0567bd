import { bytesToHex } from './encoding';

/** A new GUID. (The browser's own maker of them is missing where a page is served without HTTPS.) */
export function newGuid(): string {
  return '10000000-1000-4000-8000-100000000000'.replace(/[018]/g, (place) => {
    const [random] = crypto.getRandomValues(new Uint8Array(1));
    return (Number(place) ^ (random & (15 >> (Number(place) / 4)))).toString(16);
  });
}

/** A new random salt: 32 hexadecimal digits. */
export function generateSalt(): string {
  return bytesToHex(crypto.getRandomValues(new Uint8Array(16)));
}
