/*
 * Finds the user behind a request from a bearer token, a password, a session cookie or a digest.
 * The Authorization header decides first, and the cookie counts only when that header is absent.
 * Tokens and sessions are looked up in the maps of `Logins`, which belong to one bank. A proof
 * that fails ends in a thrown refusal; the digest alone can return an answer that asks for more.
 */
import { randomBytes } from 'node:crypto';
import type { IncomingMessage } from 'node:http';
import { Answer, Refusal } from '../bank.ts';
import type { Bank } from '../bank.ts';
import { authoriseDigest } from './digest.ts';
import { saltedHash } from './hash.ts';
import { Users } from './users.ts';
import type { User } from './users.ts';

/**
 * 18 bytes make 24 characters without padding, all of them letters, digits, "-" or "_", which the
 * pattern in `sessionIdOf` accepts.
 */
export const newSecret = () => randomBytes(18).toString('base64url');

/** Logins that last beyond one request. */
export class Logins {
  /** By the value of the cookie "SESSION". */
  readonly sessions = new Map<string, { user: User; csrfToken: string }>();
  /** What the identity server handed out, by the access token. */
  readonly tokens = new Map<string, { user: User; refreshToken: string; expiresAt: number }>();
}

/** Who sends this request, by whichever proof it carries, or the answer that asks for one. Refuses a wrong one. */
export function authorise(bank: Bank, request: IncomingMessage): { user: User; deviceId?: string } | Answer {
  const [scheme, value = ''] = request.headers.authorization?.split(' ') ?? [];
  if (scheme === 'Bearer') {
    return { user: userOfToken(bank, request) };
  }
  if (scheme === 'Basic' && request.url?.endsWith('/login')) {
    // A password may contain colons: "a:b:c" gives the login "a" and the password "b:c".
    const [login, ...password] = Buffer.from(value, 'base64').toString('utf8').split(':');
    return { user: userOfPassword(bank, login, password.join(':')) ?? refuse('Неверный логин или пароль') };
  }
  return !scheme && sessionIdOf(request)
    ? { user: userOfSession(bank, request) }
    : authoriseDigest(bank, request);
}

export function userOfPassword(bank: Bank, login: string, password: string): User | undefined {
  const user = bank.get(Users).byLogin(login);
  // An unknown login and a wrong password both give undefined, so a caller can't tell them apart.
  return user && saltedHash(password, 'sha256', user.salt) === user.secret ? user : undefined;
}

export function userOfToken(bank: Bank, request: IncomingMessage): User {
  const token = bank.get(Logins).tokens.get(request.headers.authorization?.replace('Bearer ', '') ?? '');
  return token && token.expiresAt > Date.now() ? token.user : refuse('Токен недействителен');
}

export function sessionIdOf(request: IncomingMessage): string {
  // The start of the pattern keeps a cookie whose name merely ends in "SESSION" from matching;
  // without the cookie the result is empty, which `authorise` takes as no session.
  return /(?:^|; )SESSION=([\w-]+)/.exec(request.headers.cookie ?? '')?.[1] ?? '';
}

function userOfSession(bank: Bank, request: IncomingMessage): User {
  const session = bank.get(Logins).sessions.get(sessionIdOf(request)) ?? refuse('Сессия завершена');
  if (request.headers['x-csrf-token'] !== session.csrfToken) {
    throw new Refusal('1010', 'Неверный CSRF-токен', {}, 403);
  }
  return session.user;
}

/**
 * Returning `never` lets this stand after `??` or in a conditional without widening the type
 * there.
 */
function refuse(reason: string): never {
  throw new Refusal('1000', reason, {}, 401);
}
