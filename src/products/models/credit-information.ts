/*
 * Holds the credit part of a product's record as plain typed values, with no defaults and no sums
 * of its own. Whoever reads an amount has to decide what a missing one means, as `CreditModel`
 * does when it compares the next payment with the money on an account.
 */
import { ServerModel } from '@/core/utilities';

/** The credit behind a product: its contract, its debt and its next payment. */
export class CreditInformation extends ServerModel {
  readonly ContractId = this.sent.text('contractId');
  /**
   * `CreditModel` offers this as its `ContractNumber` and falls back to the product's number when
   * it is empty, so `findCredit` can match either.
   */
  readonly ContractNum = this.sent.text('contractNum');
  readonly OpenDate = this.sent.date('openDate');
  readonly EndDate = this.sent.date('endDate');
  /** Number of the account from which the credit is repaid. */
  readonly RepaymentAccount = this.sent.text('repaymentAccount');
  readonly CreditStatus = this.sent.text('creditStatus');
  readonly CreditPercent = this.sent.number('creditPercent');
  readonly CreditTypePayment = this.sent.text('creditTypePayment');

  /** What was lent. */
  readonly Amount = this.sent.number('amount');
  readonly OriginalAmount = this.sent.number('originalAmount');
  readonly AvailableAmount = this.sent.number('availableAmount');
  readonly MinimumAmount = this.sent.number('minimumAmount');
  readonly PercentAmount = this.sent.number('percentAmount');
  readonly CreditCurrentLimit = this.sent.number('creditCurrentLimit');
  readonly CreditCurrentDebtOnLoan = this.sent.number('creditCurrentDebtOnLoan');
  readonly CreditTotalAmountDebtPay = this.sent.number('creditTotalAmountDebtPay');

  readonly NextPayDate = this.sent.date('nextPayDate');
  readonly NextPaymentTerm = this.sent.date('nextPaymentTerm');
  /**
   * `setAvailableMoneys` counts a missing amount as 0: with 0 on the account the lack is 0, which
   * passes for enough.
   */
  readonly NextPaymentAmount = this.sent.number('nextPaymentAmount');
  readonly GracePeriodPayment = this.sent.number('gracePeriodPayment');

  /** The overdue debt and its parts. */
  readonly OutstandingAmount = this.sent.number('outstandingAmount');
  readonly OutstandingPercent = this.sent.number('outstandingPercent');
  readonly OutstandingAmountPercent = this.sent.number('outstandingAmountPercent');
  readonly OutstandingAmountAll = this.sent.number('outstandingAmountAll');
  readonly OverduePrincipal = this.sent.number('overduePrincipal');
}
