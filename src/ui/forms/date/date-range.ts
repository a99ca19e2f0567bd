import {
  addDays,
  addMinutes,
  differenceInCalendarDays,
  endOfDay,
  endOfMonth,
  isSameDay,
  startOfDay,
  startOfMonth,
  subDays,
  subMonths,
} from 'date-fns';
import { DateUtils } from '@/core/utilities';

/** A date that keeps its day and hour when the phone comes to another time zone, where they are another moment. */
class LocalDate {
  private offset: number;

  constructor(private date: Date) {
    this.offset = date.getTimezoneOffset();
  }

  get value(): Date {
    const moved = this.date.getTimezoneOffset() - this.offset;
    if (moved) {
      this.date = addMinutes(this.date, moved);
      this.offset = this.date.getTimezoneOffset();
    }
    return this.date;
  }
}

/** A period of whole days; either end may be open. */
export class DateRange {
  private first?: LocalDate;
  private last?: LocalDate;

  /** Takes texts too, as a stored filter has them. */
  constructor({ from, to }: { from?: DateUtils.DateValue; to?: DateUtils.DateValue } = {}) {
    const last = DateUtils.parseDateValue(to);
    this.From = DateUtils.parseDateValue(from) ?? undefined;
    this.To = last ? endOfDay(last) : undefined;
  }

  get From(): Date | undefined {
    return this.first?.value;
  }

  set From(date: Date | undefined) {
    this.first = date && new LocalDate(date);
  }

  /** The last moment of the period's last day. */
  get To(): Date | undefined {
    return this.last?.value;
  }

  set To(date: Date | undefined) {
    this.last = date && new LocalDate(date);
  }

  static getCurrentMonth(): DateRange {
    return new DateRange({ from: startOfMonth(new Date()), to: new Date() });
  }

  /** The period of yesterday alone. */
  static getLastDay(): DateRange {
    const yesterday = subDays(new Date(), 1);
    return new DateRange({ from: yesterday, to: yesterday });
  }

  /** The whole calendar month before this one. */
  static getPrevMonth(): DateRange {
    const month = subMonths(new Date(), 1);
    return new DateRange({ from: startOfMonth(month), to: endOfMonth(month) });
  }

  /** From this day a month ago to today. */
  static getLastMonth(): DateRange {
    return DateRange.getLastCountMonths(1);
  }

  static getLastMonthWithFuturePays(days = 10): DateRange {
    return new DateRange({ from: subMonths(new Date(), 1), to: addDays(new Date(), days) });
  }

  static getLastYear(): DateRange {
    return lastDays(365);
  }

  static getLastWeek(): DateRange {
    return lastDays(6);
  }

  static getLastCountMonths(months: number): DateRange {
    return new DateRange({ from: startOfDay(subMonths(new Date(), months)), to: new Date() });
  }

  /** Whether two periods begin and end on the same days. */
  static compareDatesRenge(a: DateRange, b: DateRange): boolean {
    return isSameEnd(a.From, b.From) && isSameEnd(a.To, b.To);
  }

  /** The days as digits, for keys: "2024120120241219". */
  toString(): string {
    return DateUtils.toCompactDate(this.From) + DateUtils.toCompactDate(this.To);
  }

  /** "01.12.2024 - Сегодня". */
  toTitleString(relative = true): string {
    return [this.From, this.To]
      .map((end) => DateUtils.toTodayTitleOrDate(end, relative) || '...')
      .join(' - ');
  }

  /** Whether a day, or a whole period, lies in this one. An open end sets no limit. */
  isInRange(value: Date | DateRange): boolean {
    const { From, To } = value instanceof DateRange ? value : { From: value, To: value };
    return (
      (!this.From || DateUtils.isSameOrBeforeDay(this.From, From)) &&
      (!this.To || DateUtils.isSameOrBeforeDay(To, this.To))
    );
  }

  /** The period on a later day: one that reached to `former`, which was today then, reaches to today. */
  keptUpFrom(former: Date): DateRange {
    return this.To && isSameDay(this.To, former) ? new DateRange({ from: this.From, to: new Date() }) : this;
  }

  getDailyRanges(): DateRange[] {
    if (!this.From) {
      return [];
    }
    const first = this.From;
    const count = this.To ? Math.max(differenceInCalendarDays(this.To, first), 0) + 1 : 1;
    return Array.from({ length: count }, (_, index) => {
      const day = addDays(first, index);
      return new DateRange({ from: day, to: day });
    });
  }

  /** Two periods; the date is the first day of the second, or with `inclusive` the last day of the first. */
  splitByDate(date: Date, inclusive = false): [DateRange, DateRange] {
    if (!this.isInRange(date)) {
      throw new Error('Дата не входит в текущий диапазон');
    }
    const [last, next] = inclusive ? [date, addDays(date, 1)] : [subDays(date, 1), date];
    return [new DateRange({ from: this.From, to: last }), new DateRange({ from: next, to: this.To })];
  }

  /** Periods one after the other, each reaching `days` further than its first day; with `inclusive` they share it. */
  splitDateRange(days = 30, inclusive = false): DateRange[] {
    const parts: DateRange[] = [];
    let { From: from } = this;
    while (from && this.To) {
      const end = addDays(from, days);
      const isLast = differenceInCalendarDays(end, this.To) >= 0;
      parts.push(new DateRange({ from, to: isLast ? this.To : end }));
      from = isLast ? undefined : addDays(end, inclusive ? 0 : 1);
    }
    return parts.length ? parts : [new DateRange({ from: this.From, to: this.To })];
  }
}

function lastDays(before: number): DateRange {
  return new DateRange({ from: startOfDay(subDays(new Date(), before)), to: new Date() });
}

function isSameEnd(a?: Date, b?: Date): boolean {
  return DateUtils.toCompactDate(a) === DateUtils.toCompactDate(b);
}
