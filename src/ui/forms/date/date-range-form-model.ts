import { endOfDay } from 'date-fns';
import { FormManagerBase } from '../models/form-manager-base';
import { DateRange } from './date-range';
import { DateRangeControlModel } from './date-range-control-model';
import type { DateRangeOptions } from './date-range-control-model';

/** A form of nothing but a period. */
export class DateRangeFormModel extends FormManagerBase<DateRange> {
  readonly dateRange: DateRangeControlModel;

  constructor(from = new Date(2016, 1, 1), to = new Date(), options?: DateRangeOptions) {
    super();
    this.dateRange = new DateRangeControlModel('DateRange', new DateRange({ from, to }), {
      required: false,
      ...options,
    });
    this.initialize();
  }

  /** The chosen period itself, up to the end of its last day. */
  override toModel(): DateRange | undefined {
    const range = this.dateRange.CurrentValue ?? undefined;
    if (range?.To) {
      range.To = endOfDay(range.To);
    }
    return range;
  }

  protected override getControls() {
    return [this.dateRange];
  }
}
