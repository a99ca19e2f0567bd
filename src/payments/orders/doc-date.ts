import { addDays, subDays } from 'date-fns';
import { DateUtils } from '@/core/utilities';
import { DocumentSettings } from '@/documents';
import { DateControlModel } from '@/ui/forms/basic';

/** The date of a payment order, within the days that the bank accepts. */
export class DocDateControlModel extends DateControlModel {
  constructor({ DocAfterDays, DocBeforeDays }: DocumentSettings) {
    const limits = (DocAfterDays || DocBeforeDays) && {
      minDate: () => subDays(new Date(), DocBeforeDays),
      maxDate: () => addDays(new Date(), DocAfterDays),
    };
    super('DocDate', new Date(), { label: 'Дата', required: true, keepsToday: true, ...limits });
  }

  /** Takes the date of an order that is changed or copied. One that has become too old gives way to today. */
  fill(date?: Date): void {
    this.setValue(date && DateUtils.isSameOrBeforeDay(this.Bounds.start, date) ? date : new Date());
  }

  /** The bank gets the order on a later day. */
  get isDeferred(): boolean {
    return DateUtils.isAfterDate(this.CurrentValue, new Date());
  }
}
