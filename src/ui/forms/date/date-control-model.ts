import type { ValidatorFn } from '@angular/forms';
import { addHours, isEqual, isValid, isWeekend, startOfDay } from 'date-fns';
import { DateUtils } from '@/core/utilities';
import { ControlModel } from '../models/control-model';
import type { ControlOptions } from '../models/control-model';
import { ControlType } from '../models/control-type';
import type { Period, WeekOptions } from './calendar-month';
import { dottedDate } from './date-format';
import type { DateFormat } from './date-format';

/** A day, or one that is reckoned whenever it is needed: the form may stay open overnight. */
export type DayLimit = Date | (() => Date | undefined);

export interface DateOptions extends ControlOptions, WeekOptions {
  /** The first and the last day that are accepted. */
  minDate?: DayLimit | null;
  maxDate?: DayLimit | null;
  /** A field that holds today holds the next day once that has begun. */
  keepsToday?: boolean;
  /** Only working days can be chosen. */
  disableWeekends?: boolean;
  /** The calendar marks today. */
  markCurrentDay?: boolean;
  /** The first and the last year that are accepted. */
  minYear?: number;
  maxYear?: number;
  /** How the field and its messages write a day. */
  format?: DateFormat;
  /** False: the day can't be typed. */
  editableDateField?: boolean;
  /** False: a tap on a field that can't be typed into doesn't open the calendar. */
  openSelectorOnInputClick?: boolean;
  /** False: only the buttons show. */
  showInputField?: boolean;
  showClearDateBtn?: boolean;
  /** False: the calendar's title doesn't lead to the months, or theirs to the years. */
  monthSelector?: boolean;
  yearSelector?: boolean;
  /** False: the calendar's arrows lead beyond the days that can be chosen. */
  disableHeaderButtons?: boolean;
}

/** A day. The form reads its local midnight, or null. */
export class DateControlModel extends ControlModel<Date | null, Date, DateOptions> {
  /** The day for which the field was checked last. */
  private today = DateUtils.toCompactDate(new Date());

  constructor(name: string, value?: DateUtils.DateValue, options?: DateOptions) {
    super(name, ControlType.Date, DateUtils.parseDateValue(value), options);
    // A given date that isn't allowed says so at once.
    if (this.CurrentValue) {
      this.Control.markAsTouched();
    }
  }

  override get Placeholder(): string {
    return this.settings.placeholder ?? this.Format.placeholder ?? 'дд. мм. гггг';
  }

  get Format(): DateFormat {
    return this.settings.format ?? dottedDate;
  }

  get MarkCurrentDay(): boolean {
    return !!this.settings.markCurrentDay;
  }

  /** The first and the last day that the calendar offers. */
  get Bounds(): Period {
    return boundsOf(this.ControlOptions);
  }

  /** How far the calendar's arrows lead. */
  get Reach(): Period {
    const { disableHeaderButtons, minYear = 1000, maxYear = 9999 } = this.ControlOptions;
    return disableHeaderButtons === false ? boundsOf({ minYear, maxYear }) : this.Bounds;
  }

  /** Whether the calendar doesn't offer a day. */
  isDisabledDay(day: Date): boolean {
    return !!faultOf(day, this.ControlOptions);
  }

  override followCalendar(): void {
    this.stayOnDay();
    const [former, today] = [this.today, DateUtils.toCompactDate(new Date())];
    if (former === today) {
      return;
    }
    this.today = today;
    const { keepsToday, readonly } = this.ControlOptions;
    // A flight may also lead back to yesterday: then the field keeps the day that it shows.
    if (keepsToday && !readonly && former < today && DateUtils.toCompactDate(this.CurrentValue) === former) {
      this.setValue(new Date());
    } else {
      this.Control.updateValueAndValidity();
    }
  }

  protected override getValidators(options: DateOptions): ValidatorFn[] {
    return [...super.getValidators(options), isValidMinMaxDate(options)];
  }

  /** The field holds an invalid date while its text is none. */
  protected override modelFormat(value: Date | null): Date | null {
    return value && isValid(value) ? value : null;
  }

  /** Forms hand over what they have from the server, texts too. */
  protected override viewFormat(value?: DateUtils.DateValue): Date | null {
    const date = DateUtils.parseDateValue(value);
    return date && startOfDay(date);
  }

  /** After a flight to another time zone the midnight that the field holds lies within a day: the nearest one is meant. */
  private stayOnDay(): void {
    const held = this.CurrentValue;
    if (held && !isEqual(held, startOfDay(held))) {
      this.setSilently(addHours(held, 12));
    }
  }
}

/** A readable date between the bounds, which belong to the period, and a working day if it has to be one. */
export function isValidMinMaxDate(options: DateOptions): ValidatorFn {
  return ({ value }) => {
    const message = value ? faultOf(value as Date, options) : undefined;
    return message ? { fileFormat: { message } } : null;
  };
}

export function resolveLimit(limit?: DayLimit | null): Date | null | undefined {
  return typeof limit === 'function' ? limit() : limit;
}

function faultOf(date: Date, options: DateOptions): string {
  const { start, end } = boundsOf(options);
  const format = options.format ?? dottedDate;
  if (!isValid(date)) {
    return 'Недопустимый формат даты';
  }
  if (!DateUtils.isSameOrBeforeDay(date, end)) {
    return `Дата не может быть позднее, чем ${format.write(end)}`;
  }
  if (!DateUtils.isSameOrBeforeDay(start, date)) {
    return `Дата не может быть ранее, чем ${format.write(start)}`;
  }
  return options.disableWeekends && isWeekend(date) ? 'Выберите рабочий день' : '';
}

/** Of a day and a year that are both given, the narrower bound holds. */
function boundsOf({ minYear, maxYear, ...limits }: DateOptions): Period {
  const [minDate, maxDate] = [limits.minDate, limits.maxDate].map(resolveLimit);
  const first = minYear === undefined ? undefined : new Date(Math.max(minYear, 1000), 0, 1);
  const last = maxYear === undefined ? undefined : new Date(Math.min(maxYear, 9999), 11, 31);
  return {
    start: minDate && !(first && first > minDate) ? minDate : (first ?? new Date(1935, 0, 1)),
    end: maxDate && !(last && last < maxDate) ? maxDate : (last ?? new Date(2100, 0, 1)),
  };
}
