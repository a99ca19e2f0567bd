import type { ValidatorFn } from '@angular/forms';
import { isValid, startOfDay } from 'date-fns';
import { DateUtils } from '@/core/utilities';
import { ControlModel } from '../models/control-model';
import type { ControlOptions } from '../models/control-model';
import { ControlType } from '../models/control-type';

export interface DateOptions extends ControlOptions {
  /** The first and the last day that are accepted. */
  minDate?: Date | null;
  maxDate?: Date | null;
  /** Only working days can be chosen. */
  disableWeekends?: boolean;
  /** The calendar marks today. */
  markCurrentDay?: boolean;
  /** False: the date is only chosen in the calendar, never typed. */
  editableDateField?: boolean;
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

  get IsEditable(): boolean {
    return this.settings.editableDateField ?? true;
  }

  /** Whether the calendar offers a day. */
  isDisabledDay(day: Date): boolean {
    const { min, max } = boundsOf(this.settings);
    const isWeekend = day.getDay() % 6 === 0;
    return (
      !DateUtils.isSameOrBeforeDay(min, day) ||
      !DateUtils.isSameOrBeforeDay(day, max) ||
      (!!this.settings.disableWeekends && isWeekend)
    );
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

/** A readable date between the bounds, which belong to the period. */
export function isValidMinMaxDate(options: Pick<DateOptions, 'minDate' | 'maxDate'>): ValidatorFn {
  const { min, max } = boundsOf(options);
  return ({ value }) => {
    const message = value && faultOf(value as Date, min, max);
    return message ? { fileFormat: { message } } : null;
  };
}

function faultOf(date: Date, min: Date, max: Date): string {
  if (!isValid(date)) return 'Недопустимый формат даты';
  if (!DateUtils.isSameOrBeforeDay(date, max)) {
    return `Дата не может быть позднее, чем ${DateUtils.toShortDate(max)}`;
  }
  return DateUtils.isSameOrBeforeDay(min, date)
    ? ''
    : `Дата не может быть ранее, чем ${DateUtils.toShortDate(min)}`;
}

function boundsOf({ minDate, maxDate }: Pick<DateOptions, 'minDate' | 'maxDate'>) {
  return { min: minDate ?? new Date(1935, 0, 1), max: maxDate ?? new Date(2100, 0, 1) };
}
