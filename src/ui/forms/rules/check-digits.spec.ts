/*
 * Checks the rules for INN, OGRN, card, account, UIN and UIP numbers against tables of right and
 * wrong values. Rules run inside a real `FormControl`, which validates its value on creation, or
 * are called directly where they take plain text. Many wrong samples differ from a right one in a
 * single character, so that a refusal points to the check digit and not to the shape.
 */
import { FormControl } from '@angular/forms';
import type { ValidatorFn } from '@angular/forms';
import { TextControlModel } from '../models/text-control-model';
import { AccountBikPairValidator } from './account-rules';
import { AppValidators as rules } from './app-validators';

/**
 * Gives an empty string both for a valid value and for an error without a message, so it suits
 * only rules that bring their own text.
 */
const messageOf = (rule: ValidatorFn, value: string | null): string | undefined =>
  Object.values(new FormControl(value, rule).errors ?? {})[0]?.message ?? '';

const isValid = (rule: ValidatorFn, value: string | null) => new FormControl(value, rule).valid;

describe('check digits', () => {
  // 7707083893 has the weighted sum 267, and 267 % 11 = 3 is its last digit. Eleven digits fit no
  // known length, while "0", five characters and an empty text pass without a sum.
  it.each([
    ['7707083893', true],
    ['7707083894', false],
    ['500100732259', true],
    ['500100732250', false],
    ['500100732159', false],
    ['0000000000', true],
    ['12345', true],
    ['0', true],
    ['', true],
    ['77070838931', false],
    ['770708389a', false],
  ])('INN %s: %s', (inn, valid) => {
    expect(isValid(rules.innValidator, inn)).toBe(valid);
    expect(rules.checkValidInn(inn)).toBe(valid);
  });

  // 9909000011 has a right check digit (89 % 11 = 1), so only its beginning 9909 can get it
  // refused. "0" passes the plain INN rule but not this one.
  it.each([
    ['9909000011', true, true],
    ['9909000011', false, false],
    ['12345', true, true],
    ['12345', false, false],
    ['7707083893', false, true],
    ['0', true, false],
  ])('INN %s with foreign ones allowed %s: %s', (inn, allowForeign, valid) =>
    expect(isValid(rules.innValidatorV2(allowForeign), inn)).toBe(valid),
  );

  // For 13 digits the divisor is 11: 102770013219 % 11 = 5, the last digit. For 15 digits it is
  // 13, and the remainder here is 7.
  it.each([
    ['1027700132195', ''],
    ['1027700132196', 'Поле ОГРН некорректно'],
    ['304500116000157', ''],
    ['304500116000158', 'Поле ОГРН некорректно'],
    ['10277001321955', 'ОГРН должен состоять из 13 или 15 цифр'],
    ['', 'Поле ОГРН не заполнено'],
  ])('OGRN %s: %s', (ogrn, message) => expect(messageOf(rules.ogrnValidator(), ogrn)).toBe(message));

  // The two rules are independent: 2200000000000004 has the digit sum 10, yet matches no issuer's
  // pattern.
  it.each([
    ['4111111111111111', true, true],
    ['4111111111111112', true, false],
    ['5555555555554444', true, true],
    ['378282246310005', true, true],
    ['2200000000000004', false, true],
    ['4111 1111 1111 1111', false, false],
    ['', false, true],
  ])('card %s: known issuer %s, digit %s', (card, known, digit) => {
    expect(isValid(rules.creditCardValidator, card)).toBe(known);
    expect(isValid(rules.P2PcheckLuhn, card)).toBe(digit);
  });

  // The ninth character is the key. At this bank 0 fits for kind "20" and 2 for "40"; 1 fits
  // neither, but is accepted for "51" and for an empty kind.
  it.each([
    ['40702810000000000225', '044525593', '20', true],
    ['40702810100000000225', '044525593', '20', false],
    // The same bank with a key from the middle of its BIK.
    ['40702810000000000225', '044525593', '40', false],
    ['40702810200000000225', '044525593', '40', true],
    ['40702810100000000225', '044525593', '51', true],
    ['40702810100000000225', '044525593', '', true],
    ['4070281000000000022', '044525593', '20', false],
    ['40702x10000000000225', '044525593', '20', false],
    ['40702а10000000000225', '044525593', '20', false],
    ['40702D10000000000225', '044525593', '20', false],
    ['', '044525593', '20', true],
  ])('account %s at %s of kind "%s": %s', (account, bik, kind, fits) =>
    expect(rules.checkAccountBikKey(account, bik, kind)).toBe(fits),
  );

  it('an account letter stands for its digit, in either alphabet and case', () => {
    const withSixth = (sixth: string) => `40702${sixth}10400000000225`;
    const fits = (sixth: string) => rules.checkAccountBikKey(withSixth(sixth), '044525225', '20');
    // T in all four forms fits where 8 does, and P is refused just as 7 is.
    expect(['T', 't', 'Т', 'т', '8'].map(fits)).toEqual([true, true, true, true, true]);
    expect(['P', 'р', '7', 'D'].map(fits)).toEqual([false, false, false, false]);
  });

  it('one of several banks is enough for an account', () => {
    const rule = rules.getAccBikSumSimpleValidatorFunction(
      ['044525111', '044525593'],
      '20',
      'Укажите счет Банка',
    );
    expect(messageOf(rule, '40702810000000000225')).toBe('');
    expect(messageOf(rule, '40702810100000000225')).toBe('Укажите счет Банка');
  });

  it('an account and a BIK are held against each other once both are right in themselves', () => {
    const accbik = new AccountBikPairValidator();
    const account = new TextControlModel('Account', '40702810100000000225', { accbik });
    const bik = new TextControlModel('Bik', '', { accbik, regexp: /^\d{9}$/ });
    // Both models receive the shared rule before it knows them, so the pair can be joined only
    // here, once both exist.
    accbik.setControls(account, bik, [{ Bik: '044525593', TypeCode: '20' }]);
    // Eight digits break the BIK's own pattern, so only that error shows and the account is not
    // blamed.
    bik.setValue('04452559');
    expect([account.Control.errors, Object.keys(bik.Control.errors!)]).toEqual([null, ['pattern']]);
    bik.setValue('044525593');
    expect(bik.Control.errors).toEqual({ bikacc: {} });
    // Only the account changes here, yet the BIK must lose its error too: a change in one field
    // rechecks the other.
    account.setValue('40702810000000000225');
    expect([account.Control.valid, bik.Control.valid]).toEqual([true, true]);
  });

  const wrongUin = /контрольный разряд УИН некорректен/;

  // Only the first failing step is shown, so each refused sample has to pass the steps before its
  // own: 188, sixteen zeros and 1 is not all zeros, but its characters 4 to 19 are. The first
  // sample has the sum 257, and 257 % 11 = 4.
  it.each([
    ['18810177150520000124', /^$/],
    ['18810177150520000123', wrongUin],
    ['18810177150520000000', /^$/],
    ['1881017715052000012345676', /^$/],
    ['1881017715052000012345675', wrongUin],
    ['', /^Поле "Код" обязательно/],
    ['0', /должен быть 20 или 25 символов/],
    ['1881017715052000012a', /недопустимые символы/],
    ['0'.repeat(20), /^Все знаки/],
    [`188${'0'.repeat(16)}1`, /с 4 по 19/],
    [`18810177${'0'.repeat(16)}2`, /с 9 по 24/],
  ])('UIN "%s"', (uin, message) => expect(messageOf(rules.checkUinV2(), uin)).toMatch(message));

  // The text for the traffic police wins over the one for fines in general when both flags are
  // set.
  it.each([
    [false, false, 'Поле "Код" обязательно для заполнения.'],
    [true, false, 'Для оплаты штрафа укажите номер постановления(УИН) в поле "Код"'],
    [true, true, 'Для оплаты штрафа ГИБДД укажите номер постановления в поле "Код"'],
  ])('a missing UIN of a fine %s, by the traffic police %s', (isFine, isGibdd, message) =>
    expect(messageOf(rules.checkUinV2(isFine, isGibdd), '')).toBe(message),
  );

  // Only the first 16 digits are weighed, so a letter in place 17 does no harm. Their sum is 160
  // in the first row and 163 in the second, where the sixteenth digit is 9.
  it.each([
    ['1041000012345678a12345678', /^$/],
    ['1041000012345679012345678', /контрольный разряд УИП некорректен/],
    ['104100001234567a012345678', /в разрядах 1 - 16/],
    ['1041000012345678', /должна быть 25 символов/],
    ['0'.repeat(25), /^Все знаки/],
  ])('UIP "%s"', (uip, message) => expect(messageOf(rules.checkUipV2(), uip)).toMatch(message));

  // The text is trimmed before it is compared with 0000, so this sample gets that message and not
  // the one about length.
  it.each([
    ['0', /^$/],
    ['1234', /^$/],
    [' 0000', /^Недопустимое значение/],
    ['', /4, 20 или 25 символов/],
  ])('short UIN "%s"', (uin, message) => expect(messageOf(rules.checkUinWithConto(), uin)).toMatch(message));
});
