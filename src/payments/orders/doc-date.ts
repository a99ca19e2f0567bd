import { DateUtils } from '@/core/utilities';
import { DocumentSettings } from '@/documents';
import { DateControlModel } from '@/ui/forms/basic';

/** The date of a payment order, within the days that the bank accepts. */
export class DocDateControlModel extends DateControlModel {
  constructor({ DocAfterDays, DocBeforeDays }: DocumentSettings) {
    const today = new Date();
    const limits = (DocAfterDays || DocBeforeDays) && {
      minDate: DateUtils.subtractDays(today, DocBeforeDays),
      maxDate: DateUtils.addDays(today, DocAfterDays),
    };
    super('DocDate', today, { label: 'Дата', required: true, ...limits });
  }

  /** The bank gets the order on a later day. */
  get isDeferred(): boolean {
    return DateUtils.isAfterDate(this.CurrentValue, new Date());
  }
}
