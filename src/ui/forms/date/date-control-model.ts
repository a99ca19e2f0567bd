import type { ValidatorFn } from '@angular/forms';
import { isValid, isWeekend, startOfDay } from 'date-fns';
import { DateUtils } from '@/core/utilities';
import { ControlModel } from '../models/control-model';
import type { ControlOptions } from '../models/control-model';
import { ControlType } from '../models/control-type';
import type { Period } from './calendar-month';

export interface DateOptions extends ControlOptions {
  /** The first and the last day that are accepted. */
  minDate?: Date | null;
  maxDate?: Date | null;
  /** Only working days can be chosen. */
  disableWeekends?: boolean;
  /** The calendar marks today. */
  markCurrentDay?: boolean;
}

/** A day. The form reads its local midnight, or null. */
export class DateControlModel extends ControlModel<Date | null, Date, DateOptions> {
  constructor(name: string, value?: DateUtils.DateValue, options?: DateOptions) {
    super(name, ControlType.Date, DateUtils.parseDateValue(value), options);
    // A given date that isn't allowed says so at once.
    if (this.CurrentValue) this.Control.markAsTouched();
  }

  override get Placeholder(): string {
    return this.settings.placeholder ?? 'дд. мм. гггг';
  }

  get MarkCurrentDay(): boolean {
    return !!this.settings.markCurrentDay;
  }

  /** The first and the last day that the calendar offers. */
  get Bounds(): Period {
    return boundsOf(this.ControlOptions);
  }

  /** Whether the calendar doesn't offer a day. */
  isDisabledDay(day: Date): boolean {
    return !!faultOf(day, this.ControlOptions);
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
}

/** A readable date between the bounds, which belong to the period, and a working day if it has to be one. */
export function isValidMinMaxDate(options: DateOptions): ValidatorFn {
  return ({ value }) => {
    const message = value ? faultOf(value as Date, options) : undefined;
    return message ? { fileFormat: { message } } : null;
  };
}

function faultOf(date: Date, options: DateOptions): string {
  const { start, end } = boundsOf(options);
  if (!isValid(date)) return 'Недопустимый формат даты';
  if (!DateUtils.isSameOrBeforeDay(date, end)) {
    return `Дата не может быть позднее, чем ${DateUtils.toShortDate(end)}`;
  }
  if (!DateUtils.isSameOrBeforeDay(start, date)) {
    return `Дата не может быть ранее, чем ${DateUtils.toShortDate(start)}`;
  }
  return options.disableWeekends && isWeekend(date) ? 'Выберите рабочий день' : '';
}

function boundsOf({ minDate, maxDate }: DateOptions): Period {
  return { start: minDate ?? new Date(1935, 0, 1), end: maxDate ?? new Date(2100, 0, 1) };
}
