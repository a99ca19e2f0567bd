import {
  completeFraction,
  groupDigits,
  hideZeroFraction,
  keepAmount,
  readSum,
  withoutLeadingZeros,
  writeAmount,
} from './amount-format';

const rubles = { MaxLengthInteger: 12, FractionSize: 2, WithSeparator: true, AutoFractionZero: true };

describe('amounts in fields', () => {
  it.each([
    [1234.5, '1 234,50'],
    [0, '0,00'],
    ['1234567', '1 234 567,00'],
    ['1 234 567,00', '1 234 567,00'],
    [4.35 * 100, '435,00'],
    [1500.35 - 500.1, '1 000,25'],
    [1.005, '1,01'],
    [-500.5, '-500,50'],
    [-0.001, '0,00'],
    [null, ''],
    ['', ''],
  ])('writes %s as %s', (value, text) => expect(writeAmount(value, rubles)).toBe(text));

  it('keeps whole amounts whole where kopecks are not written', () => {
    expect(writeAmount(12, { ...rubles, FractionSize: 0 })).toBe('12');
    expect(writeAmount(12, { ...rubles, AutoFractionZero: false })).toBe('12');
  });

  it.each([
    ['12.5', '12,5'],
    ['1,234', '1,23'],
    ['1,2,3', '1,23'],
    ['100.000,50', '100,00'],
    ['-5', '5'],
    ['1a2b3', '123'],
    ['0', '0'],
    ['1234567890123', '123456789012,'],
    ['123456789012345', '123456789012,45'],
  ])('takes from %s what fits: %s', (typed, kept) => expect(keepAmount(typed, rubles)).toBe(kept));

  it.each([
    ['007', '7'],
    ['0 050', '50'],
    ['000', '0'],
    [',5', '0,5'],
    ['0,05', '0,05'],
  ])('begins %s as %s', (text, begun) => expect(withoutLeadingZeros(text)).toBe(begun));

  it('limits all digits together, or allows no kopecks', () => {
    expect(keepAmount('12,345', { MaxLengthNumbers: 4 })).toBe('12,34');
    expect(keepAmount('12,5', { ...rubles, FractionSize: 0 })).toBe('12');
  });

  it('groups the digits before the comma only', () => {
    expect(groupDigits('1234567,1234', rubles)).toBe('1 234 567,1234');
    expect(groupDigits('1234', { WithSeparator: false })).toBe('1234');
  });

  it.each([
    ['1 000,50', '1 000,5'],
    ['1 000,00', '1 000'],
    ['100', '100'],
    ['', ''],
  ])('%s loses its zeros in focus and gets them back after it', (text, focused) => {
    expect(hideZeroFraction(text, rubles)).toBe(focused);
    expect(completeFraction(focused, rubles)).toBe(text === '100' ? '100,00' : text);
  });
});

describe('a sum written elsewhere', () => {
  it.each([
    ['1,234,567.89', '1234567,89'],
    ['1.234.567,89', '1234567,89'],
    ['1,234,567', '1234567'],
    ["1'234.50", '1234,50'],
    ['1\u00a0234,5', '1234,5'],
    ['1.50', '1,50'],
    ['12,', '12,'],
    ['-67', '67'],
    ['12 000 к оплате', '12000'],
    ['500 крон', '500'],
    ['12345-67', '12345,67'],
    ['12 345-67 руб.', '12345,67'],
    ['1200=', '1200'],
    ['Руб. 1 200,50', '1200,50'],
    ['Итого: 1 200,50 ₽', '1200,50'],
    ['5 000 руб. 50 коп.', '5000,50'],
    ['1 200 рублей 00 копеек', '1200,00'],
    ['1 200 (Одна тысяча двести) рублей 05 копеек', '1200,05'],
    ['1 200,50 (Одна тысяча двести рублей 50 копеек)', '1200,50'],
  ])('%s is read as %s', (written, sum) => expect(readSum(written)).toBe(sum));

  it.each([
    '',
    '-',
    'сумма',
    '1a2',
    '1200 50',
    '1,5 млн руб.',
    '100к',
    '100K',
    '5 миллионов рублей',
    '500 т.р.',
    '500т₽',
    '$100K USD',
    '1500\t200',
    '150\t200',
    '1500 200',
    '50 коп.',
    '1,500',
    '12.345 руб.',
    '12.05.2026',
    '1 200,50 руб. НДС 20%',
    '+7 (916) 123-45-67',
  ])('none is read from "%s"', (written) => expect(readSum(written)).toBeUndefined());
});
