import {
  addDays,
  addHours,
  differenceInCalendarDays,
  isValid,
  parseISO,
  startOfDay,
  startOfToday,
  subDays,
} from 'date-fns';
import { pluralForm } from './texts';

/** A point in time, or what the server sent for one. Days and clock times are the phone's own. */
export type DateValue = Date | string | number | null | undefined;

export { addDays, subDays as subtractDays };

export const monthNames = [
  'январь',
  'февраль',
  'март',
  'апрель',
  'май',
  'июнь',
  'июль',
  'август',
  'сентябрь',
  'октябрь',
  'ноябрь',
  'декабрь',
];

const genitiveMonthNames = [
  'января',
  'февраля',
  'марта',
  'апреля',
  'мая',
  'июня',
  'июля',
  'августа',
  'сентября',
  'октября',
  'ноября',
  'декабря',
];

export const shortMonthNames = [
  'янв.',
  'фев.',
  'март',
  'апр.',
  'май',
  'июнь',
  'июль',
  'авг.',
  'сен.',
  'окт.',
  'ноя.',
  'дек.',
];

const weekdayCodes = ['пн', 'вт', 'ср', 'чт', 'пт', 'сб', 'вс'];

// Reading

/** Reads ISO 8601; null when there is no date in it. With `fromUtc` a text that names no zone is in UTC. */
export function parseDateValue(value: DateValue, fromUtc = false): Date | null {
  if (value == null || value === '') {
    return null;
  }
  const date = typeof value === 'string' ? parseText(value, fromUtc) : new Date(value);
  return date && isValid(date) ? date : null;
}

function parseText(text: string, fromUtc: boolean): Date | null {
  if (fromUtc) {
    return parseISO(inUtc(text));
  }
  // Long lists bring thousands of plain days, for which the library takes its time.
  const [, year, month, day] = /^(\d{4})-(\d\d)-(\d\d)$/.exec(text) ?? [];
  return day ? existingDate(year, month, day) : parseISO(text);
}

function inUtc(text: string): string {
  if (/(Z|[+-]\d\d:?\d\d)$/i.test(text)) {
    return text;
  }
  return /[T ]/.test(text) ? `${text}Z` : `${text}T00:00Z`;
}

/** Reads a day written in any usual way: 05.12.2021, 05/12/2021, 2021.12.05, ISO 8601. */
export function parseDateOfFormats(text: string | null | undefined): Date | null {
  const iso = text
    ?.replace(/^(\d\d)([./-])(\d\d)\2(\d{4})$/, '$4-$3-$1')
    .replace(/^(\d{4})([./])(\d\d)\2(\d\d)$/, '$1-$3-$4');
  const date = parseDateValue(iso);
  return date && startOfDay(date);
}

/** Reads DD.MM.YYYY; null for a day that the calendar lacks. */
export function parseDottedDate(text: string | null | undefined): Date | null {
  const [, day, month, year] = /^(\d{1,2})\.(\d{1,2})\.(\d{4})$/.exec(text ?? '') ?? [];
  return day ? existingDate(year, month, day) : null;
}

/** Reads the stamps of documents: 05.03.2024 14:07:59. */
export function parseDottedDateTime(text: string | null | undefined): Date | null {
  const [, day, time] = /^(\S+) (\d{1,2}:\d{1,2}:\d{1,2})$/.exec(text ?? '') ?? [];
  const date = parseDottedDate(day);
  const [hours, minutes, seconds] = time?.split(':').map(Number) ?? [];
  date?.setHours(hours, minutes, seconds);
  return date;
}

function existingDate(year: string, month: string, day: string): Date | null {
  const date = new Date(Number(year), Number(month) - 1, Number(day));
  // A year below 100 would be taken for one of the last century.
  return date.getMonth() === Number(month) - 1 && date.getFullYear() === Number(year) ? date : null;
}

// Writing

/** YYYY-MM-DD, as requests carry it. */
export function toIsoDate(value: DateValue): string {
  return toCompactDate(value).replace(/(\d\d)(\d\d)$/, '-$1-$2');
}

/** DD.MM.YYYY. */
export function toShortDate(value: DateValue, withYear = true): string {
  return toCompactDate(value).replace(/(\d{4})(\d\d)(\d\d)/, withYear ? '$3.$2.$1' : '$3.$2');
}

/** YYYYMMDD: the key of a day. */
export function toCompactDate(value: DateValue): string {
  const date = parseDateValue(value);
  return date ? `${date.getFullYear()}${twoDigits(date.getMonth() + 1)}${twoDigits(date.getDate())}` : '';
}

/** "5 мая". */
export function toDayMonth(value: DateValue): string {
  const date = parseDateValue(value);
  return date ? `${date.getDate()} ${genitiveMonthNames[date.getMonth()]}` : '';
}

/** "май" for 4; empty for what is no month. */
export function monthName(index: number): string {
  return monthNames[index] ?? '';
}

/** "янв." for 0; empty for what is no month. */
export function shortMonthName(index: number): string {
  return shortMonthNames[index] ?? '';
}

/** "пн" to "вс". */
export function weekdayShortName(date: Date): string {
  return weekdayCodes[weekdayIndex(date)] ?? '';
}

/** "5 мая 2021; 09:05:00". */
export function toLongDateTime(value: DateValue): string {
  const date = parseDateValue(value);
  return date ? `${toDayMonth(date)} ${date.getFullYear()}; ${toTime(date, true)}` : '';
}

/** The phone's day and clock time, marked as UTC: "2021-05-05T09:05:00Z". */
export function toUtcKeepingTime(value: DateValue): string | undefined {
  const date = parseDateValue(value);
  return date ? `${toIsoDate(date)}T${toTime(date, true)}Z` : undefined;
}

/** HH:MM, or HH:MM:SS. */
export function toTime(value: DateValue, withSeconds = false): string {
  const date = parseDateValue(value);
  const parts = date ? [date.getHours(), date.getMinutes(), ...(withSeconds ? [date.getSeconds()] : [])] : [];
  return parts.map(twoDigits).join(':');
}

/** "Сегодня, 12 мая", "2 марта", "2 марта 2020": the year follows when it isn't this one, or is forced. */
export function toRelativeDayTitle(value: DateValue, withRelative = true, forceYear = false): string {
  const date = parseDateValue(value);
  if (!date) {
    return '';
  }
  const isThisYear = date.getFullYear() === new Date().getFullYear();
  const title = withRelative && isThisYear ? relativeDay(date) : '';
  const year = forceYear || !isThisYear ? ` ${date.getFullYear()}` : '';
  return `${title && `${title}, `}${toDayMonth(date)}${year}`;
}

/** "Сегодня", or DD.MM.YYYY for any other day. */
export function toTodayTitleOrDate(value: DateValue, withRelative = true): string {
  const date = parseDateValue(value);
  return date && withRelative && dayDifference(date, new Date()) === 0 ? 'Сегодня' : toShortDate(date);
}

function relativeDay(date: Date): string {
  const now = new Date();
  const recent = ['Сегодня', 'Вчера', 'Позавчера'][dayDifference(now, date)];
  return recent ?? ['', 'На прошлой неделе', 'Две недели назад'][weekOfYear(now) - weekOfYear(date)] ?? '';
}

/** Whole weeks since the year's first Sunday, which still belongs to week 0. */
function weekOfYear(date: Date): number {
  const newYear = new Date(date.getFullYear(), 0, 1);
  const firstSunday = addDays(newYear, 6 - weekdayIndex(newYear));
  return Math.ceil(dayDifference(date, firstSunday) / 7);
}

function weekdayIndex(date: Date): number {
  return (date.getDay() + 6) % 7;
}

function twoDigits(value: number): string {
  return String(value).padStart(2, '0');
}

// Comparing and reckoning

/** What stands for today where it is kept: in whatever time zone the phone comes to, it lies on the same day. */
export function noonOfToday(): Date {
  return addHours(startOfToday(), 12);
}

/** Whole calendar days from b to a: positive when a is later. */
export function dayDifference(a: Date, b: Date): number {
  return differenceInCalendarDays(a, b);
}

/** The day with this number in another month; one that the month lacks runs into the next: 31.01 gives 03.03. */
export function addMonths(date: Date, months: number): Date {
  const result = new Date(date);
  result.setMonth(result.getMonth() + months);
  return result;
}

/** "Осталось" and "45 дней". Months, of 31 days each, are told only from a year on; a past end leaves 0 days. */
export function remainingTime(from: Date, to: Date): { Title: string; Time: string } {
  const days = Math.max(0, Math.floor((to.getTime() - from.getTime()) / 86_400_000));
  const months = Math.floor(days / 31);
  const years = Math.floor(months / 12);
  const count = (number: number, ...forms: [string, string, string]) =>
    `${number} ${pluralForm(number, forms)}`;
  const longParts = [count(years, 'год', 'года', 'лет'), count(months % 12, 'месяц', 'месяца', 'месяцев')];
  return {
    Title: pluralForm(years || days, ['Остался', 'Осталось', 'Осталось']),
    Time: [...(years ? longParts : []), count(years ? days % 31 : days, 'день', 'дня', 'дней')].join(' '),
  };
}

export function isBeforeDate(a: DateValue, b: DateValue): boolean {
  return isAfterDate(b, a);
}

export function isAfterDate(a: DateValue, b: DateValue): boolean {
  const [first, second] = [parseDateValue(a), parseDateValue(b)];
  return !!first && !!second && first > second;
}

export function isSameOrBeforeDay(a: DateValue, b: DateValue): boolean {
  const [first, second] = [parseDateValue(a), parseDateValue(b)];
  return !!first && !!second && dayDifference(first, second) <= 0;
}

/** Reads working hours such as "пн-пт 9.00-18.00", "ежедневно 9.00-21.00" or "сб-вс круглосуточно". */
export function isWorkingNow(workingHours: string | null | undefined): boolean {
  const text = (workingHours ?? '').toLowerCase();
  if (text === 'круглосуточно') {
    return true;
  }
  const days = text.startsWith('ежедневно') ? ['пн', 'вс'] : (text.match(/[а-я]{2}/g) ?? []);
  const [from, to] = days.map((day) => weekdayCodes.indexOf(day));
  const now = new Date();
  const today = weekdayIndex(now);
  if (days.length < 2 || today < from || today > to) {
    return false;
  }
  const times = text.includes('круглосуточно') ? ['00.00', '23.59'] : (text.match(/\d{1,2}.\d\d/g) ?? []);
  const [opens, closes] = times.map((time) => {
    const [hours, minutes] = time.split('.').map(Number);
    return new Date(now).setHours(hours, minutes, 0, 0);
  });
  return times.length === 2 && opens <= now.getTime() && now.getTime() < closes;
}
