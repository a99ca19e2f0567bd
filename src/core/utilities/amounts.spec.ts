/*
 * Tables of cases for reading, rounding, writing, splitting, adding up and spelling amounts.
 * Numbers and texts are mixed on purpose in several tables, since a number is rounded while a text
 * may keep its own decimals.
 */
import {
  AmountValue,
  amountParts,
  formatAmount,
  formatMoney,
  roundTo,
  sumByCurrency,
  sumToWords,
  toNumber,
} from '.';

it.each([
  ['1 234,5', 1234.5],
  ['1 234 567,00', 1234567],
  ['-500,50', -500.5],
  ['0,', 0],
  ['', 0],
  ['—', 0],
  ['12.50 руб.', 12.5],
  [-7, -7],
  ['abc', 0],
  [null, 0],
])('reads %o as the number %d', (text, expected) => expect(toNumber(text)).toBe(expected));

// `toBe` tells -0 from 0, hence the -0 in the second row. The first row is the reason for shifting
// the exponent in text: 1.005 * 100 falls just below 100.5, but "1.005e2" is exactly 100.5 and
// rounds up to 101.
it.each([
  [1.005, 2, 1.01],
  [-0.004, 2, -0],
  [1234.5, 0, 1235],
  [1e-7, 2, 0],
])('rounds %d to %d decimals', (value, decimals, expected) =>
  expect(roundTo(value, decimals)).toBe(expected),
);

it.each([
  [1234567.5, '1 234 567,50'],
  [-1234.5, '-1 234,50'],
  [-0.5, '-0,50'],
  [-0.004, '0,00'],
  [999.995, '1 000,00'],
  ['1 234,5', '1 234,50'],
  ['abc', '0,00'],
])('writes the amount %o', (value, expected) => expect(formatAmount(value)).toBe(expected));

// "-5" comes back untouched because the pattern for plain amounts has no sign. The cast lets
// `null` through, which the signature used here doesn't accept.
it.each([
  [[1234567.891], '1 234 567,89'],
  [['1 234,5'], '1 234,50'],
  [[1234.5, 0], '1 235'],
  [['12.'], '12,00'],
  [['-5'], '-5'],
  [['abc', 2, false], ''],
  [[null], null],
] as [[number | string, number?, boolean?], string][])('writes the typed amount %o', (call, expected) =>
  expect(formatMoney(...call)).toBe(expected),
);

// -0.004 isn't negative, as no digit but 0 is left after rounding. The text "1234.567" keeps its
// three decimals, and "1234,5" is filled up to two.
it.each([
  [1234567.891, false, 1234567, '89'],
  [-0.5, true, 0, '50'],
  [-0.004, false, 0, '00'],
  ['1234.567', false, 1234, '567'],
  ['-1 500', true, 1500, '00'],
  ['1234,5', false, 1234, '50'],
])('takes the balance %o apart', (value, negative, whole, fraction) =>
  expect(amountParts(value)).toEqual({ negative, whole, fraction }),
);

it('adds up by currency, the ruble under one code', () => {
  const amounts = [new AmountValue(100, 'RUR'), new AmountValue(10, 'USD'), new AmountValue(50, 'RUB')];
  expect(sumByCurrency(amounts)).toEqual([new AmountValue(150, 'RUB'), new AmountValue(10, 'USD')]);
  // The totals are new objects; the amounts passed in must keep their own code.
  expect(amounts[0].Currency).toBe('RUR');
});

// "CNY" has no names of its own, so both its parts are counted in "денежная единица". The sign of
// -7.1 is dropped.
it.each([
  [123.45, 'RUB', 'Сто двадцать три рубля сорок пять копеек'],
  [1000, 'RUB', 'Одна тысяча рублей ноль копеек'],
  [1001.01, 'RUB', 'Одна тысяча один рубль одна копейка'],
  [12011, 'RUR', 'Двенадцать тысяч одиннадцать рублей ноль копеек'],
  [0.5, 'RUB', 'Ноль рублей пятьдесят копеек'],
  [-7.1, 'RUB', 'Семь рублей десять копеек'],
  [1000001, 'RUB', 'Один миллион один рубль ноль копеек'],
  [
    1234567.89,
    'USD',
    'Один миллион двести тридцать четыре тысячи пятьсот шестьдесят семь долларов восемьдесят девять центов',
  ],
  ['3002.02', 'BYN', 'Три тысячи два белорусских рубля две копейки'],
  [2002000, 'CNY', 'Два миллиона две тысячи денежных единиц ноль денежных единиц'],
  [0, 'RUB', ''],
  ['1,5', 'RUB', ''],
])('writes %o %s in words', (amount, currency, expected) =>
  expect(sumToWords(amount, currency)).toBe(expected),
);
