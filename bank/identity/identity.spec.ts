/*
 * Runs a real bank and tests the ways in over HTTP, with a session in one test and tokens in the
 * other. Both tests share one running server, and the steps inside each depend on their order,
 * because codes, tokens and sessions are used up along the way.
 */
import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import { Users } from '../core/users.ts';
import { startBank } from '../server.ts';
import type { RunningBank } from '../server.ts';
import { OneTimeCodes } from './tokens.ts';

let bank: RunningBank;
before(async () => (bank = await startBank()));
after(() => bank.close());

const ask = (path: string, headers: Record<string, string>, method = 'GET') =>
  fetch(`${bank.url}/api/rest/corp/${path}`, { method, headers });
/**
 * The form is spread last, so a test can replace the client's own fields, as the wrong secret
 * below does.
 */
const grant = (form: Record<string, string>) =>
  fetch(`${bank.url}/api/identity/connect/token`, {
    method: 'POST',
    body: new URLSearchParams({ client_id: 'vornet', client_secret: 'Identity2026!', ...form }),
  });

test('a session needs the password, then its cookie with its token, and ends with the logout', async () => {
  const basic = (password: string) => ({ Authorization: `Basic ${btoa(`ivanova:${password}`)}` });
  assert.equal((await ask('login', basic('wrong'), 'POST')).status, 401);
  // The right password opens the login, but the same header isn't accepted on an ordinary request.
  assert.equal((await ask('ping', basic('Vesna2026!'))).status, 401);

  const { headers } = await ask('login', basic('Vesna2026!'), 'POST');
  // Only the name and value go back to the server; the attributes after the first semicolon are
  // for browsers.
  const Cookie = headers.getSetCookie()[0].split(';')[0];
  const session = { Cookie, 'X-CSRF-TOKEN': headers.get('X-CSRF-TOKEN') ?? '' };
  // A known cookie without its token gives 403, unlike the 401 for no valid session.
  assert.equal((await ask('ping', { Cookie })).status, 403);
  assert.equal((await ask('logout', session)).status, 200);
  assert.equal((await ask('ping', session)).status, 401);
});

test('the code of a link and a refresh token serve once, and only a known app', async () => {
  // Issued directly in the server's memory, which works because it runs in this process. The first
  // user has to be the one whom the link names.
  const code = bank.get(OneTimeCodes).issue(bank.get(Users).all[0]);
  const link = { grant_type: 'auth_link', username: 'ivanova', code };
  // The client is checked before the grant, so this failure leaves the code unspent for the next
  // request.
  assert.equal((await grant({ ...link, client_secret: 'guess' })).status, 400);
  const { access_token, refresh_token } = await (await grant(link)).json();
  assert.equal((await grant(link)).status, 400);

  const bearer = { Authorization: `Bearer ${access_token}` };
  assert.equal((await ask('ping', bearer)).status, 200);
  assert.equal((await grant({ grant_type: 'refresh_token', refresh_token })).status, 200);
  assert.equal((await grant({ grant_type: 'refresh_token', refresh_token })).status, 400);
  // The refresh ended the old access token as well, long before its hour was over.
  assert.equal((await ask('ping', bearer)).status, 401);
});
