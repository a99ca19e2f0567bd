/*
 * Checks the list and wording pipes by calling `transform` on plain instances, without Angular's
 * test bed. One small list serves both finding and grouping, and tables of inputs with their
 * expected texts drive the rest.
 */
import { FilterArrayPipe, FirstArrayPipe, GroupByPipe } from './collection-pipes';
import {
  FormatPhoneNumberFromLowPipe,
  LeaveFirstLinePipe,
  NameGroupProductPipe,
  ProductNumberFormatPipe,
} from './wording-pipes';

/**
 * The number 2 and the text '2' differ when items are found, but share a group.
 */
const rows = [{ id: 'b' }, { id: 2 }, { id: 'a' }, { id: '2' }, { id: 1 }];

it('finds items by exactly their value', () => {
  const [filter, first] = [new FilterArrayPipe(), new FirstArrayPipe()];
  expect(filter.transform(rows, 'id', 2)).toEqual([{ id: 2 }]);
  expect(filter.transform([0, '0', 0], '', 0)).toEqual([0, 0]);
  expect(filter.transform(null, '', 0)).toBeNull();
  expect(first.transform(rows, 'id', '2')).toBe(rows[3]);
  // The found 0 is falsy, yet only null or undefined gives way to the empty object.
  expect(first.transform([1, 0], '', 0)).toBe(0);
  expect(first.transform(rows, 'id', 'c')).toEqual({});
  expect(first.transform(undefined, '', 1)).toEqual({});
});

it('groups by text, whole numbers first', () => {
  const groups = new GroupByPipe().transform(rows, 'id');
  expect(groups.map(({ key, value }) => `${key}: ${value.length}`)).toEqual(['1: 1', '2: 2', 'b: 1', 'a: 1']);
});

// The masked form joins the first and last five characters of the grouped text: "22
// 0012******4821" gives "22 00" and "*4821" around the stars.
it.each([
  ['2200123456784821', '2200 1234 5678 4821', '2200 **** **** **** 4821', '* 4821'],
  ['40702810300000000077', '4070 2810 3000 0000 0077', '4070 **** **** **** 0077', '* 0077'],
  [12345678, '1234 5678', '1234 **** **** **** 5678', '* 5678'],
  ['220012******4821', '22 0012******4821', '22 00**** **** *****4821', '**4821'],
  [null, '', '', ''],
])('writes the number %s in full, masked and short', (number, ...expected) => {
  // Taken off its instance, the method works only as long as it doesn't use `this`.
  const { transform } = new ProductNumberFormatPipe();
  expect([transform(number, true), transform(number), transform(number, false, true)]).toEqual(expected);
});

const pipes = {
  phone: new FormatPhoneNumberFromLowPipe(),
  line: new LeaveFirstLinePipe(),
  product: new NameGroupProductPipe(),
};

// The pipe for phones wants exactly ten characters, so 79001234567 with its eleven gives null.
it.each([
  ['phone', '9001234567', '+7 900 123-45-67'],
  ['phone', '79001234567', null],
  ['phone', undefined, null],
  ['line', 'Первая\r\nВторая', 'Первая'],
  ['line', 'Первая\\nВторая\nТретья', 'Первая'],
  ['line', 'Одна\\tстрока', 'Одна\\tстрока'],
  ['line', null, undefined],
  ['product', 'deposit', 'Вклад'],
  ['product', 'accounts', 'Счёт'],
  ['product', 'Deposit', ''],
  ['product', undefined, ''],
] as const)('%s: %j gives %j', (pipe, text, expected) => {
  expect(pipes[pipe].transform(text)).toBe(expected);
});
