import { saltedHash } from '@/core/utilities';
import { PasswordSettings } from './password-settings';

describe('PasswordSettings', () => {
  const settings = new PasswordSettings(
    {
      passwordMinLength: '8',
      passwordAllowedSymbols: 'abcdefABCDEF0123456789!',
      usePasswordDifferentRegister: 'false',
      passwdHistoryData: [
        { hashAlg: 'sha256', hashedPassword: saltedHash('Abcdef12!', 'sha256', 'salt'), salt: 'salt' },
      ],
    } as object,
    ['Abcabc123!'],
  );

  it.each([
    ['Abcdef1!', undefined],
    ['Abcde1!', 'Пароль должен быть не короче 8 символов'],
    ['abcdef1!', 'Пароль должен содержать символы в различном регистре'],
    ['Abcdefa!', 'Пароль должен содержать цифры'],
    ['Abcdef12', 'Пароль должен содержать специальные символы'],
    ['Abcdef1!xyx', 'Пароль содержит недопустимые символы x,y,x'],
  ])('%s: %s', (password, error) => {
    expect(settings.getErrors(password)[0]).toBe(error);
  });

  it('knows former passwords by their hashes and simple ones by heart', () => {
    expect(settings.isRepeated('Abcdef12!')).toBe(true);
    expect(settings.isRepeated('Abcdef13!')).toBe(false);
    expect(settings.isSimple('Abcabc123!')).toBe(true);
  });

  it('never hashes a new password without a salt', () => {
    const { hashAlg, hashedPassword, salt } = settings.hashNew('Abcdef12!');
    expect(salt).toMatch(/^\w{32}$/);
    expect(hashedPassword).toBe(saltedHash('Abcdef12!', hashAlg, salt));
  });
});
