import { AmountValue, DateUtils } from '@/core/utilities';
import type { CreditInformation } from '../models/credit-information';

/** A credit's information with its dates as the user reads them. */
export type CreditDetailsModel = ReturnType<typeof describeCredit>;

export function describeCredit(credit: CreditInformation) {
  return {
    ...credit,
    OpenDateRaw: credit.OpenDate,
    EndDateRaw: credit.EndDate,
    /** "15 марта", with the year when it isn't this one. */
    OpenDate: DateUtils.toRelativeDayTitle(credit.OpenDate, false),
    EndDate: DateUtils.toRelativeDayTitle(credit.EndDate, false),
    /** "сегодня" or DD.MM.YYYY. */
    NextPaymentTerm: DateUtils.toTodayTitleOrDate(credit.NextPaymentTerm).toLowerCase(),
    /** The day of the next payment, as DD.MM. */
    NextPaymentDate: DateUtils.toShortDate(credit.NextPaymentTerm, false),
    NextPayDate: DateUtils.toShortDate(credit.NextPayDate, false),
  };
}

/** What has to be paid next, and until when. */
export class CreditNextPaymentModel {
  readonly Amount: AmountValue;
  /** The day of the next payment, as DD.MM.YYYY. */
  readonly NextDate: string;
  readonly EndDate: string;

  constructor(credit: CreditInformation, currency: string) {
    this.Amount = new AmountValue(credit.NextPaymentAmount ?? 0, currency);
    this.NextDate = DateUtils.toShortDate(credit.NextPayDate);
    this.EndDate = DateUtils.toShortDate(credit.EndDate);
  }
}
