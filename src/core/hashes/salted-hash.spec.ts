import { base64ToUtf8 } from '@/core/utilities';
import { saltedHash } from '.';

it.each([
  ['md5', undefined, 'e10adc3949ba59abbe56e057f20f883e'],
  [undefined, '', 'e10adc3949ba59abbe56e057f20f883e'],
  ['SHA-256', undefined, '8d969eef6ecad3c29a3a629280e686cf0c3f5d5a86aff3ca12020c923adc6c92'],
  ['BssSHA1', undefined, 'fEqNCco3Yq9h5ZUglD3CZJT4lBs='],
])('hashes a secret by %s with the salt %o', (algorithm, salt, expected) =>
  expect(saltedHash('123456', algorithm, salt)).toBe(expected),
);

it('hashes a PIN as the bank does', () => {
  expect(saltedHash('01234', 'sha256', base64ToUtf8('czFsdA=='))).toBe(
    '8773baad100f98f2cdfcf13440971b9b775bc74b357ae0094132903b1bd41bdc',
  );
  expect(saltedHash('01234', 'bssSha1', 's1lt')).toMatch(/^1;.{28}1;s1lt$/);
  expect(() => saltedHash('01234', 'rot13')).toThrow('rot13');
});
