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

  /** The bank gets the order on a later day. */
  get isDeferred(): boolean {
    return DateUtils.isAfterDate(this.CurrentValue, new Date());
  }
}
