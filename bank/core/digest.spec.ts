/*
 * Checks the two hashing steps of a login one after the other, the salted key first and then the
 * response made from it, so that a mistake in either shows at its own assertion.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { expectedResponse } from './digest.ts';
import { saltedHash } from './hash.ts';

test('the proof of a request is the one that the bank publishes as its example', () => {
  // `saltedHash` takes the salt as text, while a challenge carries it in base64.
  const key = saltedHash('01234', 'sha256', Buffer.from('czFsdA==', 'base64').toString('utf8'));
  assert.equal(key, '8773baad100f98f2cdfcf13440971b9b775bc74b357ae0094132903b1bd41bdc');
  assert.equal(
    expectedResponse('sys1', key, 'GET', {
      realm: 'corp',
      nonce: '0a1b2c',
      qop: 'auth',
      nc: '0000000a',
      cnonce: '0123456789abcdef0123456789abcdef',
      uri: '/api/rest/corp/account?sync_accounts=false',
    }),
    '5204c52df4f86becc56ef2c749c9c292',
  );
});
