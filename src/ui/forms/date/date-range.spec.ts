/*
 * Checks how periods are built, compared, split and offered, mostly by writing their ends as short
 * dates and comparing texts, so hours count only where whole `Date` objects are compared. Cases
 * that depend on today set the clock with `at` before they ask for a period, and real time returns
 * after each test.
 */
import { DateUtils } from '@/core/utilities';
import { readShortDate } from './date-format';
import { DateRange } from './date-range';
import { FilterDateRanges, PeriodPresets, pickerRangePresets } from './period-presets';
import type { RangePreset } from './period-presets';

const range = (from?: string, to?: string) => new DateRange({ from, to });
const days = ({ From, To }: DateRange) => [From, To].map((end) => DateUtils.toShortDate(end)).join('-');
const periodOf = ({ value }: RangePreset) => days(new DateRange({ from: value.start, to: value.end }));

/**
 * Only `Date` is faked, so timers keep running; a text without a zone is read as local time.
 */
const at = (now: string) => vi.useFakeTimers({ now: new Date(now), toFake: ['Date'] });
afterEach(() => vi.useRealTimers());

it('a period lasts to the end of its last day and begins when it was told to', () => {
  const { From, To } = range('2024-12-01T10:00', '2024-12-19T08:15');
  expect([From, To]).toEqual([new Date(2024, 11, 1, 10), new Date(2024, 11, 19, 23, 59, 59, 999)]);
});

it.each([
  ['Asia/Vladivostok', 'Europe/Moscow'],
  ['Europe/Moscow', 'Asia/Vladivostok'],
  ['Asia/Vladivostok', 'America/New_York'],
])('after a flight from %s to %s a period has the same days and hours', (from, to) => {
  // The period must be made in the first zone, since each end remembers its offset then. From
  // Vladivostok to Moscow 10:00 first reads as 03:00; the offsets -600 and -180 differ by 420
  // minutes, and adding them gives 10:00 again.
  vi.stubEnv('TZ', from);
  const april = range('2027-04-01T10:00', '2027-04-30');
  vi.stubEnv('TZ', to);
  expect([april.From, april.To]).toEqual([new Date(2027, 3, 1, 10), new Date(2027, 3, 30, 23, 59, 59, 999)]);
  vi.unstubAllEnvs();
});

// A month back from 31 March 2023 stops at 28 February, the last day there is. A year is 365 days
// back, so with 29 February 2024 in between it begins on 20 December, not the 19th. A week is six
// days back plus today.
it.each([
  ['2024-12-19T15:00', 'getCurrentMonth', '01.12.2024-19.12.2024'],
  ['2024-12-19T15:00', 'getLastDay', '18.12.2024-18.12.2024'],
  ['2024-03-31T15:00', 'getPrevMonth', '01.02.2024-29.02.2024'],
  ['2023-03-31T15:00', 'getLastMonth', '28.02.2023-31.03.2023'],
  ['2024-01-15T15:00', 'getLastMonth', '15.12.2023-15.01.2024'],
  ['2024-12-19T15:00', 'getLastMonthWithFuturePays', '19.11.2024-29.12.2024'],
  ['2023-12-19T15:00', 'getLastYear', '19.12.2022-19.12.2023'],
  ['2024-12-19T15:00', 'getLastYear', '20.12.2023-19.12.2024'],
  ['2024-12-19T15:00', 'getLastWeek', '13.12.2024-19.12.2024'],
] as const)('on %s %s is %s', (now, name, expected) => {
  at(now);
  expect(days(DateRange[name]())).toBe(expected);
});

it('compares, names and searches periods by day', () => {
  at('2024-12-19T15:00');
  const december = range('2024-12-01T12:00', '2024-12-19');
  expect(DateRange.compareDatesRenge(december, range('2024-12-01', '2024-12-19T08:00'))).toBe(true);
  // The same day at opposite ends is no match: each end is compared with its counterpart.
  expect(DateRange.compareDatesRenge(range('2024-12-01'), range(undefined, '2024-12-01'))).toBe(false);
  expect(String(december)).toBe('2024120120241219');
  expect(december.toTitleString()).toBe('01.12.2024 - Сегодня');
  expect(range('2024-12-01').toTitleString()).toBe('01.12.2024 - ...');
  // Midnight comes before the period's noon start, yet the day counts as inside.
  expect(december.isInRange(new Date(2024, 11, 1))).toBe(true);
  expect(december.isInRange(new Date(2024, 11, 20))).toBe(false);
  expect(december.isInRange(range('2024-12-05', '2024-12-19'))).toBe(true);
  expect(december.isInRange(range('2024-12-05', '2024-12-20'))).toBe(false);
});

it('splits a period into days and longer parts', () => {
  expect(range('2024-12-01T10:00', '2024-12-03').getDailyRanges().map(days)).toEqual([
    '01.12.2024-01.12.2024',
    '02.12.2024-02.12.2024',
    '03.12.2024-03.12.2024',
  ]);
  // 1 January plus 30 days is 31 January, so the next part starts on 1 February and ends on 3
  // March. The third would reach 3 April and is cut at the period's end.
  const quarter = range('2023-01-01', '2023-03-31');
  expect(quarter.splitDateRange().map(days)).toEqual([
    '01.01.2023-31.01.2023',
    '01.02.2023-03.03.2023',
    '04.03.2023-31.03.2023',
  ]);
  expect(quarter.splitDateRange(60, true).map(days)).toEqual([
    '01.01.2023-02.03.2023',
    '02.03.2023-31.03.2023',
  ]);

  const december = range('2024-12-01', '2024-12-10');
  const fifth = new Date(2024, 11, 5);
  expect(december.splitByDate(fifth).map(days)).toEqual(['01.12.2024-04.12.2024', '05.12.2024-10.12.2024']);
  expect(december.splitByDate(fifth, true).map(days)).toEqual([
    '01.12.2024-05.12.2024',
    '06.12.2024-10.12.2024',
  ]);
  // The call is wrapped in a function so that `expect` can catch what it throws.
  expect(() => december.splitByDate(new Date(2024, 11, 11))).toThrow('Дата не входит в текущий диапазон');
});

it('offers periods that are counted at each opening', () => {
  // The first call is made a day earlier: a list kept from it would still end on the 18th below.
  at('2024-12-18T15:00');
  pickerRangePresets();
  at('2024-12-19T15:00');
  const { last_month, last_quarter, last_half_year, last_year, next_month } = PeriodPresets.presets();
  expect([last_month, last_quarter, last_half_year, last_year, next_month].map(periodOf)).toEqual([
    '01.11.2024-30.11.2024',
    '01.07.2024-30.09.2024',
    '01.01.2024-30.06.2024',
    '01.01.2023-31.12.2023',
    '19.12.2024-19.01.2025',
  ]);
  expect(pickerRangePresets().map(periodOf)).toEqual([
    '19.11.2024-19.12.2024',
    '01.09.2024-19.12.2024',
    '01.06.2024-19.12.2024',
    '01.12.2023-19.12.2024',
  ]);
  expect(periodOf(FilterDateRanges.ranges[0])).toBe('13.12.2024-19.12.2024');

  // March is in the first quarter, so one quarter back already ends a half-year. December, in the
  // fourth, needs two, which gives January to June above.
  at('2024-03-19T15:00');
  expect(periodOf(PeriodPresets.presets().last_half_year)).toBe('01.07.2023-31.12.2023');
});

// Month and year left out come from the second argument, 19 December 2024; an impossible day or a
// three-digit year gives an empty text.
it.each([
  ['5', '05.12.2024'],
  ['05.', '05.12.2024'],
  ['05.11.', '05.11.2024'],
  ['05.11.23', '05.11.2023'],
  ['31.02', ''],
  ['05.11.202', ''],
])('the shortened day "%s" is %s', (text, day) =>
  expect(DateUtils.toShortDate(readShortDate(text, new Date('2024-12-19T15:00')))).toBe(day),
);
