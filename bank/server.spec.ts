import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import { expectedResponse } from './core/digest.ts';
import { saltedHash } from './core/hash.ts';
import { Users } from './core/users.ts';
import { startBank } from './server.ts';
import type { RunningBank } from './server.ts';

const ping = '/api/rest/corp/ping';
let bank: RunningBank;

before(async () => {
  bank = await startBank();
  const pin = { secret: saltedHash('01234', 'sha256', 'phone'), salt: 'phone' };
  bank.get(Users).byLogin('ivanova')?.devices.set('phone-1', pin);
});
after(() => bank.close());

const request = (method: string, path: string, Authorization: string) =>
  fetch(bank.url + path, { method, headers: { Authorization } });

/** Asks for a challenge and gives the header that answers it. */
async function prove(identity: string, name: string, secret: string, uri = ping): Promise<string> {
  const header = (await request('GET', ping, identity)).headers.get('WWW-Authenticate') ?? '';
  const asked = Object.fromEntries(
    [...header.matchAll(/(\w+)="([^"]*)"/g)].map(([, key, value]) => [key, value]),
  );
  const proof = {
    realm: asked['realm'],
    nonce: asked['nonce'],
    qop: 'auth',
    nc: '00000000',
    cnonce: 'c',
    uri,
  };
  const salt = Buffer.from(asked['salt'], 'base64').toString('utf8');
  const response = expectedResponse(name, saltedHash(secret, asked['hashalg'], salt), 'GET', proof);
  const entries = Object.entries({ ...proof, response }).map(([key, value]) => `${key}="${value}"`);
  return [identity, ...entries].join(', ');
}

test('a password or a PIN opens the bank once for each challenge', async () => {
  const byPassword = await prove('SPDigest username="ivanova"', 'ivanova', 'Vesna2026!');
  assert.equal((await request('GET', ping, byPassword)).status, 200);
  assert.equal((await request('GET', ping, byPassword)).status, 401, 'the same proof again');

  const phone = 'SPINDigest sysuser="ivanova1", deviceid="phone-1"';
  assert.equal((await request('GET', ping, await prove(phone, 'ivanova1', '01234'))).status, 200);
});

test('the bank refuses a wrong secret, another address, and a phone that it does not know', async () => {
  const refusals = {
    secret: await prove('SPDigest username="ivanova"', 'ivanova', 'vesna2026!'),
    user: await prove('SPDigest username="nobody"', 'nobody', ''),
    broken: await prove('SPDigest username="%"', '', ''),
    phone: await prove('SPINDigest sysuser="ivanova1", deviceid="phone-2"', 'ivanova1', '01234'),
    address: await prove('SPDigest username="ivanova"', 'ivanova', 'Vesna2026!', `${ping}?a=1`),
  };
  for (const [fault, header] of Object.entries(refusals)) {
    const answer = await request('GET', ping, header);
    assert.equal(answer.status, 401, fault);
    assert.equal((await answer.json()).errorCode, '1000', fault);
  }
  const unknown = await request('GET', ping, 'SPINDigest sysuser="ivanova1", deviceid="phone-2"');
  assert.match(unknown.headers.get('WWW-Authenticate') ?? '', /deviceIsNotRegistered="true"/);
});

test("pages of other addresses may ask, and may read the bank's headers", async () => {
  const preflight = await fetch(bank.url + ping, { method: 'OPTIONS' });
  assert.equal(preflight.status, 204);
  assert.match(preflight.headers.get('Access-Control-Allow-Headers') ?? '', /Authorization/);
  assert.match(
    preflight.headers.get('Access-Control-Expose-Headers') ?? '',
    /WWW-Authenticate, Need-ValidKey/,
  );
});
