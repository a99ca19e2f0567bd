/*
 * Checks reading, writing, titling and comparing dates against a clock that stands at noon on
 * Wednesday, 12 May 2021. Expected values are mostly built from local parts, so they hold in
 * whatever zone the tests run; `Date.UTC` appears where the text or the call fixes the zone.
 */
import { DateUtils } from '.';

/**
 * Months count from 0, so 4 is May.
 */
const may = (day: number, hours = 0, minutes = 0) => new Date(2021, 4, day, hours, minutes);

beforeEach(() => vi.useFakeTimers({ now: may(12, 12) }));
afterEach(() => vi.useRealTimers());

// 30 February would roll over into March; the changed month gives it away, and the result is
// `null`.
it.each([
  ['2021-05-05', may(5)],
  ['2021-05-05T10:30:00', may(5, 10, 30)],
  ['2021-05-05T10:30:00.000+0300', new Date(Date.UTC(2021, 4, 5, 7, 30))],
  ['2021-02-30', null],
  ['завтра', null],
  ['', null],
])('reads %o', (text, expected) => expect(DateUtils.parseDateValue(text)).toEqual(expected));

it('reads a text without a zone as UTC when told so', () => {
  expect(DateUtils.parseDateValue('2021-05-05 10:30', true)).toEqual(new Date(Date.UTC(2021, 4, 5, 10, 30)));
  expect(DateUtils.parseDateValue('2021-05-05', true)).toEqual(new Date(Date.UTC(2021, 4, 5)));
});

it.each(['05.05.2021', '05/05/2021', '05-05-2021', '2021/05/05', '2021.05.05', '2021-05-05T23:00:00'])(
  'reads the day of %s',
  (text) => expect(DateUtils.parseDateOfFormats(text)).toEqual(may(5)),
);

// The year 0050 is refused because `Date` takes 50 for 1950, which no longer matches the text.
it.each([
  ['5.5.2021 9:05:00', may(5, 9, 5)],
  ['31.02.2021 09:05:00', null],
  ['01.01.0050 09:05:00', null],
  ['05.05.2021', null],
])('reads the stamp %s', (text, expected) => expect(DateUtils.parseDottedDateTime(text)).toEqual(expected));

it('writes dates, and nothing for none', () => {
  expect(DateUtils.toIsoDate(may(5, 23, 59))).toBe('2021-05-05');
  expect(DateUtils.toShortDate('2021-05-05')).toBe('05.05.2021');
  expect(DateUtils.toShortDate(may(5), false)).toBe('05.05');
  expect(DateUtils.toCompactDate(may(5))).toBe('20210505');
  expect(DateUtils.toTime(may(5, 9, 5), true)).toBe('09:05:00');
  // The functions are called detached here, which works because they don't use `this`.
  for (const write of [
    DateUtils.toIsoDate,
    DateUtils.toShortDate,
    DateUtils.toCompactDate,
    DateUtils.toTime,
  ]) {
    expect(write(null)).toBe('');
    expect(write(new Date(NaN))).toBe('');
  }
});

// Weeks end on Sunday, and the first Sunday of 2021 is 3 January. The 12th is 129 days after it,
// which rounds up to week 19; the 4th and the 9th fall in week 18, the 2nd in week 17. The 10th is
// in week 18 too, but the names of recent days go first.
it.each([
  [may(12), 'Сегодня, 12 мая'],
  [may(10), 'Позавчера, 10 мая'],
  [may(9), 'На прошлой неделе, 9 мая'],
  [may(4), 'На прошлой неделе, 4 мая'],
  [may(2), 'Две недели назад, 2 мая'],
  [may(13), '13 мая'],
  [new Date(2021, 2, 2), '2 марта'],
  [new Date(2020, 4, 12), '12 мая 2020'],
])('titles %s', (date, expected) => expect(DateUtils.toRelativeDayTitle(date)).toBe(expected));

it('calls today by name from local midnight on', () => {
  vi.setSystemTime(may(12, 0, 5));
  expect(DateUtils.toTodayTitleOrDate(may(12))).toBe('Сегодня');
  expect(DateUtils.toTodayTitleOrDate(may(11))).toBe('11.05.2021');
  expect(DateUtils.toTodayTitleOrDate(may(12), false)).toBe('12.05.2021');
});

it('runs a day that the month lacks into the next one', () => {
  expect(DateUtils.addMonths(new Date(2021, 0, 31), 1)).toEqual(new Date(2021, 2, 3));
});

// The closing time itself is already closed, so 12.00 fails at noon. Two sets of hours give four
// times instead of two, which counts as closed.
it.each([
  ['ежедневно 9.00-21.00', true],
  ['пн-пт 9.00-18.00', true],
  ['Пн-Пт 9.00-12.00', false],
  ['сб-вс 10.00-16.00', false],
  ['пн-пт круглосуточно', true],
  ['круглосуточно', true],
  ['пн-пт 9.00-13.00, сб 10.00-14.00', false],
  ['по звонку 9.00-18.00', false],
  [null, false],
])('on a Wednesday at noon, "%s" is open: %o', (text, expected) =>
  expect(DateUtils.isWorkingNow(text)).toBe(expected),
);
