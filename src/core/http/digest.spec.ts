import { Digest, readChallenge } from './digest';

const device = { id: 'phone-1', name: 'Model 5', rooted: false };
const options = {
  count: 10,
  cnonce: '0123456789abcdef0123456789abcdef',
  sessionId: 'session-1',
  encodeLogin: true,
};
const challenge = readChallenge(
  'SPINDigest realm="corp", nonce="0a1b2c", qop="auth", hashalg="sha256", salt="czFsdA=="',
);

it('proves a request as the bank publishes it in its example', () => {
  const digest = new Digest({ systemName: 'sys1', pin: '01234', login: 'anna' }, device, options);
  expect(digest.getFirstHeader()).toBe('SPINDigest sysuser="sys1", deviceid="phone-1"');
  expect(digest.getSecondHeader('GET', '/api/rest/corp/account?sync_accounts=false', challenge)).toBe(
    'SPINDigest sysuser="sys1", deviceid="phone-1", realm="corp", nonce="0a1b2c", ' +
      'uri="/api/rest/corp/account?sync_accounts=false", response="5204c52df4f86becc56ef2c749c9c292", ' +
      'qop="auth", cnonce="0123456789abcdef0123456789abcdef", nc="0000000a", sessionid="session-1", ' +
      'device_name="Model 5", jailbreak="false"',
  );
});

it('names the user of a password, and tells nothing about the phone', () => {
  const digest = new Digest({ login: 'Анна К', password: 'x' }, device, options);
  expect(digest.getFirstHeader()).toBe('SPDigest username="%D0%90%D0%BD%D0%BD%D0%B0%20%D0%9A"');
  expect(digest.getSecondHeader('GET', '/api', challenge)).not.toContain('device');
});

it('proves the address that really goes out', () => {
  const digest = new Digest({ login: 'anna', password: 'x' }, device, options);
  const header = digest.getSecondHeader('GET', "https://bank.example/api?name=O'Neil", challenge);
  expect(header).toContain(`uri="/api?name=O%27Neil"`);
});

it('skips what the bank would never put into a challenge', () => {
  expect(readChallenge('SPINDigest realm="corp", nonce="a-b", qop="auth"')).toEqual({
    realm: 'corp',
    qop: 'auth',
  });
});
