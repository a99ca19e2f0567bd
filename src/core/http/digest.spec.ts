import { Digest, readChallenge } from './digest';

const device = { id: 'phone-1', name: 'Model 5', rooted: false };
const options = {
  type: 'SPINDigest' as const,
  count: 10,
  cnonce: '0123456789abcdef0123456789abcdef',
  sessionId: 'session-1',
  encodeLogin: true,
};
const challenge = readChallenge(
  'SPINDigest realm="corp", nonce="0a1b2c", qop="auth", hashalg="sha256", salt="czFsdA=="',
);

it('proves a request as the bank publishes it in its example', async () => {
  const digest = new Digest({ systemName: 'sys1', pin: '01234', login: 'anna' }, device, options);
  expect(digest.getFirstHeader()).toBe('SPINDigest sysuser="sys1", deviceid="phone-1"');
  expect(await digest.getSecondHeader('GET', '/api/rest/corp/account?sync_accounts=false', challenge)).toBe(
    'SPINDigest sysuser="sys1", deviceid="phone-1", realm="corp", nonce="0a1b2c", ' +
      'uri="/api/rest/corp/account?sync_accounts=false", response="5204c52df4f86becc56ef2c749c9c292", ' +
      'qop="auth", cnonce="0123456789abcdef0123456789abcdef", nc="0000000a", sessionid="session-1", ' +
      'device_name="Model 5", jailbreak="false"',
  );
});

it('leaves out of the phone’s name what a header can’t carry', async () => {
  const phone = { ...device, name: 'Смарт 小米 "5"' };
  const digest = new Digest({ login: 'anna', pin: '01234' }, phone, options);
  const header = await digest.getSecondHeader('GET', '/api', challenge);
  expect(header).toContain('device_name="5"');
});

it('names the user of a password, and tells nothing about the phone', async () => {
  const digest = new Digest({ login: 'Анна К', password: 'x' }, device, options);
  expect(digest.getFirstHeader()).toBe('SPDigest username="%D0%90%D0%BD%D0%BD%D0%B0%20%D0%9A"');
  expect(await digest.getSecondHeader('GET', '/api', challenge)).not.toContain('device');
});

it('proves the address that really goes out', async () => {
  const digest = new Digest({ login: 'anna', password: 'x' }, device, options);
  const header = await digest.getSecondHeader('GET', "https://bank.example/api?name=O'Neil", challenge);
  expect(header).toContain(`uri="/api?name=O%27Neil"`);
});

it('skips what the bank would never put into a challenge', () => {
  expect(readChallenge('SPINDigest realm="corp", nonce="a-b", qop="auth"')).toEqual({
    realm: 'corp',
    qop: 'auth',
  });
});

it('proves the password itself in the standard kind, as in the example of RFC 2617', async () => {
  const credentials = { login: 'Mufasa', password: 'Circle Of Life', pin: '01234' };
  const digest = new Digest(credentials, device, {
    ...options,
    type: 'Digest',
    count: 1,
    cnonce: '0a4f113b',
  });
  const asked = { realm: 'testrealm@host.com', nonce: 'dcd98b7102dd2f0e8b11d0f600bfb0c093', qop: 'auth' };
  expect(digest.getFirstHeader()).toBe('Digest username="Mufasa"');
  expect(await digest.getSecondHeader('GET', '/dir/index.html', asked)).toContain(
    'response="6629fae49393a05397450978507c4ef1"',
  );
});

it.each([
  [true, '938abe118491f4f0cb89e770c83d7932'],
  [false, 'a121e25454b521bd4bcc6bf1b77d5dc8'],
])('hashes an unsalted password as windows-1251 bytes: %s', async (encodeToWin1251, response) => {
  const digest = new Digest({ login: 'anna', password: 'Пароль№1ё' }, device, {
    ...options,
    encodeToWin1251,
  });
  const asked = { realm: 'corp', nonce: '1', qop: 'auth', hashalg: 'BssSHA1' };
  expect(await digest.getSecondHeader('GET', '/api', asked)).toContain(`response="${response}"`);
});
