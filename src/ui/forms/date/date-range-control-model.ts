import { differenceInCalendarDays, max, min } from 'date-fns';
import { DateUtils } from '@/core/utilities';
import { ControlModel } from '../models/control-model';
import type { ControlOptions } from '../models/control-model';
import { ControlType } from '../models/control-type';
import type { DateBounds } from './calendar-month';
import { resolveLimit } from './date-control-model';
import type { DayLimit } from './date-control-model';
import { dottedDate } from './date-format';
import type { DateFormat } from './date-format';
import { DateRange } from './date-range';
import { pickerRangePresets } from './period-presets';
import type { RangePreset } from './period-presets';

export interface DateRangeOptions extends ControlOptions {
  /** The calendar stands in the page instead of on a sheet. */
  alwaysShow?: boolean;
  /** The period is taken as soon as it has both ends, without "Ок". */
  autoApply?: boolean;
  /** How days are written and typed. */
  format?: DateFormat;
  /** The first and the last day that can be chosen; a text is read in `format`. */
  minDate?: DayLimit | string | null;
  maxDate?: DayLimit | string | null;
  /** How many days the period's last day may lie after its first. */
  maxPeriodLength?: number;
  /** False: only the offered periods can be chosen. */
  allowInput?: boolean;
  /** False: no periods are offered. */
  showRanges?: boolean;
  /** Counted anew whenever they are offered if they depend on the day: the form may stay open overnight. */
  preDefinedRanges?: readonly RangePreset[] | (() => readonly RangePreset[]);
  /** No "Свой" beside the offered periods. */
  hideCustomRange?: boolean;
  /** The closed field tells the days of an offered period besides its name. */
  showPresetDates?: boolean;
}

/** A period of days. */
export class DateRangeControlModel extends ControlModel<DateRange | null, DateRange, DateRangeOptions> {
  constructor(name: string, value?: DateRange | null, options?: DateRangeOptions) {
    super(name, ControlType.DateRange, value, options);
  }

  get Options(): DateRangeOptions {
    return this.ControlOptions;
  }

  get Format(): DateFormat {
    return this.Options.format ?? dottedDate;
  }

  /** Periods to choose by one tap, counted from now. */
  get Presets(): readonly RangePreset[] {
    const { showRanges, preDefinedRanges = pickerRangePresets } = this.Options;
    if (showRanges === false) {
      return [];
    }
    return typeof preDefinedRanges === 'function' ? preDefinedRanges() : preDefinedRanges;
  }

  /** The first and the last day that can be chosen. */
  get Bounds(): DateBounds {
    const { minDate, maxDate } = this.Options;
    const [start, end] = [minDate, maxDate].map((day) =>
      typeof day === 'string' ? this.Format.read(day) : resolveLimit(day),
    );
    return { start, end };
  }

  /** Whether a period can be chosen; an end may be missing. */
  accepts({ From, To }: DateRange): boolean {
    const { start, end } = this.Bounds;
    const ends = [From, To].filter((day) => day !== undefined);
    const length = From && To ? differenceInCalendarDays(To, From) : 0;
    return (
      ends.every(
        (day) =>
          (!start || DateUtils.isSameOrBeforeDay(start, day)) &&
          (!end || DateUtils.isSameOrBeforeDay(day, end)),
      ) &&
      length >= 0 &&
      length <= (this.Options.maxPeriodLength || Infinity)
    );
  }

  /** The part of a period that can be chosen. */
  within({ From, To }: DateRange): DateRange {
    const { start, end } = this.Bounds;
    return new DateRange({
      from: From && start ? max([From, start]) : From,
      to: To && end ? min([To, end]) : To,
    });
  }
}
