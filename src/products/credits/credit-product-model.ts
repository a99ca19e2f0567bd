import { AmountValue, DateUtils, formatAmount } from '@/core/utilities';
import type { CreditModel } from '../models/credit-model';
import { ProductRequisitesViewModel } from '../requisites/product-requisites-view-model';
import type { CreditScheduleModel } from './credit-schedule-model';

const day = 86_400_000;
/** A payment counts as near this many days before it is due. */
const nearDays = 5;

/** How many percent a part is of a whole; of nothing, 0. */
export function percentOf(part: number, whole: number): number {
  return whole ? (part * 100) / whole : 0;
}

/** A credit as its pages and plates show it. */
export class CreditProductModel extends ProductRequisitesViewModel<CreditModel> {
  private readonly information = this.Model.CreditInformation;
  private readonly lent = this.information?.Amount ?? 0;

  /** "12,50%"; absent without a rate. */
  readonly FormattedInterestRate = this.InterestRate ? `${formatAmount(this.InterestRate)}%` : undefined;
  readonly NextPaymentAmount: number;
  /** "5 марта", with the year when it isn't this one. */
  readonly NextPaymentFormattedDate: string;
  /** The schedule plans no further payment. */
  readonly IsCalledIn: boolean;
  /** Whole days since the next payment was due: below 0 before it. */
  readonly NextPayDays =
    this.information?.NextPayDate && Math.floor((Date.now() - +this.information.NextPayDate) / day);

  readonly IsOutstanding = !!this.information?.OutstandingAmount;
  readonly OutstandingAmount = this.information?.OutstandingAmount
    ? new AmountValue(this.information.OutstandingAmount, this.Model.Currency)
    : undefined;

  /** What has been repaid. */
  readonly LeftAmount = this.lent - (this.Balance?.Amount ?? 0);
  readonly LeftAmountWidth = this.widthOf(this.LeftAmount);
  readonly OutstandingAmountWidth = this.widthOf(this.information?.OutstandingAmount ?? 0);

  readonly RepaymentAccountMoney = this.Model.RepaymentAccountMoney;
  readonly LackMoneyForNextPayment = this.Model.LackMoneyForNextPayment;
  readonly LackForNextPayment = this.Model.LackForNextPayment;
  readonly EnoughForNextPayment = this.Model.EnoughForNextPayment;

  private readonly hasPayment = !!this.information?.NextPaymentAmount && !!this.information.NextPaymentTerm;
  private readonly lacksMoney = this.hasPayment && !this.EnoughForNextPayment;
  /** The money for the next payment is there. */
  readonly CreditNotifyCondition1 = this.hasPayment && this.EnoughForNextPayment;
  /** The money is lacking, and there is still time. */
  readonly CreditNotifyCondition2 =
    this.lacksMoney && this.NextPayDays !== undefined && this.NextPayDays < -nearDays;
  /** The money is lacking, and the payment is near or due. */
  readonly CreditNotifyCondition3 =
    this.lacksMoney && this.NextPayDays !== undefined && this.NextPayDays >= -nearDays;
  /** The money is lacking, and a payment is overdue. */
  readonly CreditNotifyCondition4 = !this.EnoughForNextPayment && this.IsOutstanding;

  /** The schedule's next payment, which the credit may know already, goes before the one that the list of credits names. */
  constructor(credit: CreditModel, schedule?: CreditScheduleModel) {
    super(credit);
    const next = schedule?.NextPlanPays;
    this.IsCalledIn = !!schedule && !next;
    const dayOf = (date?: Date) => DateUtils.toRelativeDayTitle(date, false);
    const listed = { amount: this.information?.NextPaymentAmount, day: dayOf(this.information?.NextPayDate) };
    const scheduled = [
      { amount: next?.Amount, day: dayOf(next?.PayDate) },
      { amount: credit.NextPaymentAmount, day: credit.NextPaymentFormattedDate },
    ];
    const { amount = 0, day } = scheduled.find((payment) => payment.amount !== undefined) ?? listed;
    this.NextPaymentAmount = amount;
    this.NextPaymentFormattedDate = day;
  }

  private widthOf(amount: number): string {
    return `${percentOf(amount, this.lent).toFixed(2)}%`;
  }
}
