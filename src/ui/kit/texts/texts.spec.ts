/*
 * Pins by example what the text helpers return, calling each pipe's transform directly, with no
 * template around it.
 */
import { shortenLegalForm } from './contragent-name';
import { DateFormatPipe } from './date-pipes';
import { FormatPhoneNumberPipe, HighlightPipe, TextLineBreakerPipe } from './text-pipes';

it.each([
  ['ИП индивидуальный предприниматель Котов П. А.', 'ИП Котов П. А.'],
  ['Индивидуальный  предприниматель ИП Котов П. А.', 'ИП Котов П. А.'],
  ['ИНДИВИДУАЛЬНЫЙ ПРЕДПРИНИМАТЕЛЬ Ипатов', 'ИП Ипатов'],
  ['Общество с ограниченной ответственностью "Ромашка"', 'ООО "Ромашка"'],
  ['Публичное акционерное общество "Лютик"', 'Публичное АО "Лютик"'],
])('%s reads %s', (name, short) => expect(shortenLegalForm(name)).toBe(short));

// The pattern drops one leading digit, with or without a plus: 79001234567 loses its 7, while a
// ten-digit number backtracks and keeps its 9. 123 doesn't match, so it comes back unchanged.
it.each([
  ['9001234567', '8 900 123-45-67'],
  ['79001234567', '8 900 123-45-67'],
  ['+79001234567', '8 900 123-45-67'],
  ['123', '123'],
  ['нет номера', 'нет номера'],
])('the phone %s reads %s', (phone, text) => expect(new FormatPhoneNumberPipe().transform(phone)).toBe(text));

it('marks the first match and shows data as text', () => {
  const highlight = new HighlightPipe();
  // The query is trimmed and lowercased to find the place, but the marked slice is cut from the
  // original text and keeps its capital.
  expect(highlight.transform('Счёт, расчётный счёт', 'СЧЁТ ')).toBe('<mark>Счёт</mark>, расчётный счёт');
  expect(highlight.transform('<b>', 'b')).toBe('&#60;<mark>b</mark>&#62;');
});

// \r\n gives one break because the pattern tries pairs before single characters; \n\n gives two.
it('breaks lines at real and at written line ends, one for each', () => {
  expect(new TextLineBreakerPipe().transform('а\r\nб\\nв\n\nг')).toBe('а<br/>б<br/>в<br/><br/>г');
});

it('writes dates by pattern', () => {
  const pipe = new DateFormatPipe();
  // Months count from zero, so 4 is May.
  const date = new Date(2021, 4, 5, 15, 5);
  expect([undefined, 'local', 'HH:mm dd.MM.yyyy'].map((format) => pipe.transform(date, format))).toEqual([
    '05.05.2021',
    '2021-05-05',
    '15:05 05.05.2021',
  ]);
  expect(pipe.transform('нет')).toBe('');
});
