import { Subject } from 'rxjs';
import {
  CurrencyCodes,
  ServerRecord,
  asList,
  base64ToUtf8,
  bufferUntilPause,
  cleanDto,
  getByPath,
  groupByKey,
  isEmpty,
  linkify,
  newGuid,
  pluralForm,
  secondsToMinutesText,
  sortByProps,
  toSearchUpperCase,
  unwrapFirstList,
  utf8ToBase64,
} from '.';

it('makes a list of whatever the server sent', () => {
  expect([[1, 2], 1, 0, null, undefined].map(asList)).toEqual([[1, 2], [1], [0], [], []]);
});

it('takes only records for the rows of a list', () => {
  const row = { id: 1 };
  for (const sent of [[row, null], [null, row, '', 5], row]) {
    expect([unwrapFirstList({ sent }), new ServerRecord({ sent }).list('sent')]).toEqual([[row], [row]]);
  }
  expect([[null], null, '', undefined].map((sent) => unwrapFirstList({ sent }))).toEqual([[], [], [], []]);
});

it.each([
  ['северный лес ', 'ООО "Северный лес"', true],
  ['ооо северный  лес', 'ООО «Северный лес»', true],
  ['ооо "ромашка"', 'ООО"Ромашка"', true],
  ['тёплый дом', 'ООО "Теплый дом"', true],
  ['зеленый', 'Зелёный дом', true],
  ['северный лес', 'ООО "Северный мост", ООО "Лес"', false],
  ['северныйлес', 'ООО "Северный лес"', false],
])('a search for "%s" in "%s" succeeds: %s', (wanted, text, isFound) => {
  expect(toSearchUpperCase(text).includes(toSearchUpperCase(wanted))).toBe(isFound);
});

it('groups in the order in which keys first occur', () => {
  expect(groupByKey([3, 1, 5, 2], (value) => value % 2)).toEqual([
    { Key: 1, Values: [3, 1, 5] },
    { Key: 0, Values: [2] },
  ]);
});

it('sorts a copy by several keys', () => {
  const list = [{ name: 'б', sum: 1 }, { name: 'а', sum: 1 }, { name: 'в', sum: 2 }, { name: 'г' }];
  const sorted = sortByProps(list, [{ prop: 'sum', direction: 'desc' }, { prop: ({ name }) => name }]);
  expect(sorted.map(({ name }) => name).join('')).toBe('вабг');
  expect(list[0].name).toBe('б');
});

it('sends empty texts, zeros and false, but nothing absent', () => {
  expect(cleanDto({ a: null, b: undefined, c: '', d: 0, e: false, f: [] })).toEqual({
    c: '',
    d: 0,
    e: false,
    f: [],
  });
});

it.each([
  [{ a: null }, 'a.b', null],
  [{ a: { b: 0 } }, 'a.b', 0],
  [{ a: {} }, 'a.b', 5],
  [undefined, 'a', 5],
  [{ a: { 'b.c': 1 } }, ['a', 'b.c'], 1],
])('walks %o along %o', (source, path, expected) => expect(getByPath(source, path, 5)).toBe(expected));

it.each([
  [0, true],
  [true, true],
  [{}, true],
  [[], true],
  [null, true],
  ['a', false],
  [[0], false],
  [{ a: undefined }, false],
])('%o is empty: %o', (value, expected) => expect(isEmpty(value)).toBe(expected));

it.each([
  [1, 'день'],
  [2, 'дня'],
  [5, 'дней'],
  [11, 'дней'],
  [21, 'день'],
  [112, 'дней'],
])('counts %d %s', (count, expected) => expect(pluralForm(count, ['день', 'дня', 'дней'])).toBe(expected));

it.each([
  [65, '01:05'],
  ['3600', '60:00'],
  [-1, ''],
  ['abc', ''],
])('shows %o seconds as "%s"', (value, expected) => expect(secondsToMinutesText(value)).toBe(expected));

it('links web addresses and shows everything else as it was written', () => {
  expect(linkify('см. www.bank.ru/?a=1&b=2')).toContain('<a href="http://www.bank.ru/?a=1&#38;b=2"');
  expect(linkify('<script> http://a"onclick="b')).not.toMatch(/<script|"onclick/);
});

it('carries any text through Base64', () => {
  expect(utf8ToBase64('Привет')).toBe('0J/RgNC40LLQtdGC');
  expect(base64ToUtf8('0J/RgNC40LLQtdGC')).toBe('Привет');
});

it('makes GUIDs', () => {
  expect(newGuid()).toMatch(/^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/);
  expect(newGuid()).not.toBe(newGuid());
});

it('knows the codes of currencies', () => {
  expect(CurrencyCodes.BaseCode['840']).toBe('USD');
  expect(CurrencyCodes.numericOf('RUR')).toBe('810');
  expect(CurrencyCodes.BaseCode['000']).toBeUndefined();
});

it('collects values until the stream is quiet', () => {
  vi.useFakeTimers();
  const source = new Subject<number>();
  const lists: number[][] = [];
  bufferUntilPause(source, 100).subscribe((list) => lists.push(list));
  source.next(1);
  vi.advanceTimersByTime(99);
  source.next(2);
  vi.advanceTimersByTime(100);
  source.next(3);
  source.complete();
  expect(lists).toEqual([[1, 2], [3]]);
  vi.useRealTimers();
});
