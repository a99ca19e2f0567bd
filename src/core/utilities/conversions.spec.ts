/*
 * Checks the helpers that turn values into other forms, mostly at inputs where a simpler way would
 * fail: markup inside an amount, zero bytes, cycles, placeholders inside inserted text. Most cases
 * are synchronous; the thenable one has to wait a microtask.
 */
import { Subject } from 'rxjs';
import {
  balanceToHtml,
  base64ToHex,
  detectBrowser,
  formatString,
  hexToBase64,
  hexToText,
  minOf,
  roundTo,
  safeJsonStringify,
  textToHex,
  toThenable,
} from '.';

// In the last row only the leading digit of the amount is read, and the unknown currency code is
// shown escaped.
it.each<[Parameters<typeof balanceToHtml>, string]>([
  [
    [-1234.5, 'RUB'],
    '<span>-1 234</span><span class="balance_kopek">,50 </span><span class="currency rub">₽</span>',
  ],
  [['12.5', 'USD', false, false], '<span>12</span>'],
  [['7<img>', '<b>', false], '<span>7</span>&#60;b&#62;'],
])('writes the amount %o as markup', (given, expected) => expect(balanceToHtml(...given)).toBe(expected));

it('carries bytes between text, hex and Base64, and refuses what is no hex', () => {
  expect([textToHex('Ё\n'), hexToText('D0810a')]).toEqual(['d0810a', 'Ё\n']);
  expect([hexToBase64('00ff10'), base64ToHex('AP8Q')]).toEqual(['AP8Q', '00ff10']);
  expect(() => hexToBase64('0g')).toThrow();
});

it('loses nothing at the edges', () => {
  const endless: { self?: unknown } = {};
  endless.self = endless;
  expect([endless, undefined].map(safeJsonStringify)).toEqual(['null', 'null']);
  expect(roundTo('1 234,565', 2)).toBe(1234.57);
  // An inserted text is taken literally: neither its "$&" nor its "%s" is replaced. A 0 counts as
  // a value, and a placeholder with no argument left stays.
  expect(formatString('%s из %S, %s', '$& %s', 0)).toBe('$& %s из 0, %s');
  expect([minOf([3, 0, 2]), minOf([]), minOf(null)]).toEqual([0, undefined, undefined]);
});

it('gives a thenable every value, two of one turn included', async () => {
  const source = new Subject<number>();
  const heard: number[] = [];
  toThenable(source).then((value) => heard.push(value));
  source.next(1);
  source.next(2);
  expect(heard).toEqual([]);
  await Promise.resolve();
  expect(heard).toEqual([1, 2]);
});

// The Edge agent also names Chrome and Safari, and the Android one has a "Version/4.0" that
// Safari's pattern would accept, so the result depends on the order of the patterns.
it.each([
  ['Mozilla/5.0 (Windows NT 10.0; Trident/7.0; rv:11.0) like Gecko', 'InternetExplorer', '11'],
  ['Mozilla/5.0 AppleWebKit/537.36 Chrome/120.0 Safari/537.36 Edg/121.0', 'Edge', '121'],
  ['Mozilla/5.0 (Linux; Android 14; wv) Version/4.0 Chrome/120.0 Mobile Safari/537.36', 'Chrome', '120'],
  ['Mozilla/5.0 (iPhone) Version/17.2 Mobile/15E148 Safari/604.1', 'Safari', '17'],
  ['curl/8', '', ''],
])('knows the browser of "%s"', (agent, name, version) =>
  expect(detectBrowser(agent)).toEqual({ name, version }),
);
