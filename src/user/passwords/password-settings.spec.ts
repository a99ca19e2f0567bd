import { saltedHash } from '@/core/hashes';
import { PasswordOptions } from './password-options';
import { PasswordData, PasswordSettings } from './password-settings';

describe('PasswordSettings', () => {
  const settings = new PasswordSettings(
    {
      passwordMinLength: '8',
      passwordAllowedSymbols: 'abcdefABCDEF0123456789!',
      usePasswordDifferentRegister: 'false',
      passwdHistoryData: [
        { hashAlg: 'sha256', hashedPassword: saltedHash('Abcdef12!', 'sha256', 'salt'), salt: 'salt' },
      ],
    },
    ['Abcabc123!'],
    { register: { required: true }, digits: { required: true }, specChar: { required: true } },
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

describe('the strength of a password', () => {
  const weak = 'Пароль недостаточно надежный. Следуйте рекомендациям по созданию пароля.';

  it.each<[string, PasswordData, PasswordOptions, number, string[]]>([
    ['', {}, {}, -1, [weak]],
    ['abcdef1', {}, {}, 0, [weak]],
    ['aB1!', {}, {}, 1, []],
    ['abcЯd1!', {}, {}, 2, []],
    ['abcDef!', { usePasswordDigits: 'true' }, {}, 1, ['Пароль должен содержать цифры']],
    ['aB1!', { passwordMinLength: ' 8' }, {}, 1, ['Пароль должен быть не короче 8 символов']],
    [
      'abcDe1!',
      {},
      { specChar: { required: true, regExp: /№/g } },
      1,
      ['Пароль должен содержать специальные символы'],
    ],
    ['1', { passwordMinLength: 8 }, { OrderBy: ['UseDigits', 'NoSuchRule'] }, 2, []],
  ])('of "%s" under %j and %j', (password, data, options, strength, errors) => {
    const settings = new PasswordSettings(data, [], options);
    expect(settings.checkStrength(password)).toMatchObject({
      Strength: strength,
      Valid: errors.length === 0,
    });
    expect(settings.getErrors(password)).toEqual(errors);
  });

  it('lists the required conditions that have a text, in the order of the options', () => {
    const data = { passwordMinLength: 8, usePasswordDigits: 'true', usePasswordSpecChar: 'true' };
    const OrderBy = ['UseDigits', 'UseSpecChar', 'UseRegister', 'RecomendedLength'];
    const condtionMessages = { UseDigits: 'цифры', UseRegister: 'буквы' };
    expect(new PasswordSettings(data, [], { OrderBy, condtionMessages }).getConditions('1')).toEqual([
      { message: 'цифры', passed: true },
      { message: 'не менее 8 символов', passed: false },
    ]);
  });

  it("requires only four characters without the bank's rules", () => {
    const settings = PasswordSettings.defaultConditionsSettings({ digits: { required: true } });
    expect(Object.keys(settings.checkStrength('aB!').Errors)).toEqual(['RecomendedLength', 'MinLength']);
    expect(settings.checkStrength('aBc!').Valid).toBe(true);
  });
});
