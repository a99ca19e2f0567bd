import { ControlModel } from '../models/control-model';
import type { ControlOptions } from '../models/control-model';
import { ControlType } from '../models/control-type';
import type { DateRange } from './date-range';
import { pickerRangePresets } from './period-presets';
import type { RangePreset } from './period-presets';

export interface DateRangeOptions extends ControlOptions {
  /** The calendar stands in the page instead of on a sheet. */
  alwaysShow?: boolean;
  /** The period is taken as soon as it has both ends, without "Ок". */
  autoApply?: boolean;
  /** The first and the last day that can be chosen. */
  minDate?: Date | null;
  maxDate?: Date | null;
  /** The most days that a period may have. */
  maxPeriodLength?: number;
  /** False: only the offered periods can be chosen. */
  allowInput?: boolean;
  /** False: no periods are offered. */
  showRanges?: boolean;
  preDefinedRanges?: readonly RangePreset[];
  /** No "Свой" beside the offered periods. */
  hideCustomRange?: boolean;
}

/** A period of days. */
export class DateRangeControlModel extends ControlModel<DateRange | null, DateRange, DateRangeOptions> {
  constructor(name: string, value?: DateRange | null, options?: DateRangeOptions) {
    super(name, ControlType.DateRange, value, options);
  }

  get Options(): DateRangeOptions {
    return this.settings;
  }

  /** Periods to choose by one tap, counted from now. */
  get Presets(): readonly RangePreset[] {
    return this.settings.showRanges === false ? [] : (this.settings.preDefinedRanges ?? pickerRangePresets());
  }
}
