/*
 * Establishes who sends a request by challenge and response. A request without a response gets a
 * 401 with a new nonce and a salt, and the nonce is stored with the user and device that were
 * named. The following request is checked against the secret of that stored user or device, so
 * identity comes from the first step and the second only proves it.
 */
import { randomBytes } from 'node:crypto';
import type { IncomingMessage } from 'node:http';
import { Answer, Refusal } from '../bank.ts';
import type { Bank } from '../bank.ts';
import { hash } from './hash.ts';
import { Users } from './users.ts';
import type { User } from './users.ts';

interface Proof {
  realm: string;
  nonce: string;
  nc: string;
  cnonce: string;
  qop: string;
  uri: string;
}

/** The response that a client who knows the secret must give. */
export function expectedResponse(name: string, secret: string, method: string, proof: Proof): string {
  const who = hash('md5', `${name}:${proof.realm}:${secret}`);
  const what = hash('md5', `${method}:${proof.uri}`);
  return hash('md5', [who, proof.nonce, proof.nc, proof.cnonce, proof.qop, what].join(':'));
}

/** Nonces that were given out and not used yet. */
class Nonces {
  readonly open = new Map<string, { user?: User; deviceId?: string }>();
}

function readHeader(request: IncomingMessage): Record<string, string> {
  // Only members in double quotes are found: `nc="00000001"` is read, while `nc=00000001` would be
  // absent from the proof.
  const entries = (request.headers.authorization ?? '').matchAll(/(\w+)="([^"]*)"/g);
  const sent = Object.fromEntries([...entries].map(([, key, value]) => [key, value]));
  try {
    return { ...sent, username: decodeURIComponent(sent['username'] ?? '') };
  } catch {
    // `decodeURIComponent` throws on a broken escape such as `%zz`; the name is then empty and the
    // request goes on as one from an unknown login.
    return { ...sent, username: '' };
  }
}

/** Who sends this request, or the answer that asks for a proof. Refuses a wrong one. */
export function authoriseDigest(
  bank: Bank,
  request: IncomingMessage,
): { user: User; deviceId?: string } | Answer {
  const sent = readHeader(request);
  const users = bank.get(Users);
  const nonces = bank.get(Nonces).open;

  if (!sent['response']) {
    const user = sent['sysuser'] ? users.bySystemName(sent['sysuser']) : users.byLogin(sent['username']);
    const deviceId = sent['deviceid'];
    const nonce = randomBytes(12).toString('hex');
    // A login that isn't found still gets a challenge, but its nonce is stored without a user, so
    // no response to it can succeed.
    const salt = (deviceId ? user?.devices.get(deviceId)?.salt : user?.salt) ?? 'unknown';
    nonces.set(nonce, { user, deviceId });

    const challenge = {
      realm: 'corp',
      nonce,
      qop: 'auth',
      hashalg: 'sha256',
      salt: Buffer.from(salt, 'utf8').toString('base64'),
      ...(deviceId && !user?.devices.has(deviceId) && { deviceIsNotRegistered: 'true' }),
    };
    const text = Object.entries(challenge).map(([key, value]) => `${key}="${value}"`);
    return new Answer(401, undefined, { 'WWW-Authenticate': `SPINDigest ${text.join(', ')}` });
  }

  const { user, deviceId } = nonces.get(sent['nonce'] ?? '') ?? {};
  // Taken out before the check, so a nonce serves one attempt whether that succeeds or fails.
  nonces.delete(sent['nonce'] ?? '');
  const secret = deviceId ? user?.devices.get(deviceId)?.secret : user?.secret;
  const name = sent['sysuser'] ?? sent['username'];
  // The response covers `uri`, and `uri` must equal the requested URL, so a response made for one
  // path isn't accepted on another.
  const proven =
    user &&
    secret &&
    sent['uri'] === request.url &&
    sent['response'] === expectedResponse(name, secret, request.method ?? '', sent as unknown as Proof);
  if (!proven) {
    throw new Refusal('1000', 'Неверный логин или пароль', {}, 401);
  }
  return { user, deviceId };
}
