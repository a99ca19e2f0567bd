/*
 * Reads a deposit's fields from the bank's record once, while the object is built, and keeps them
 * as plain values. Most are taken over by their key; the balance, the rate and two amounts are
 * derived. Field initialisers run from top to bottom, after those of `ProductBaseModel`, so a
 * derived field has to stand below the fields that it uses.
 */
import { ProductSettings } from '@/core/settings';
import { roundTo } from '@/core/utilities';
import { ProductBaseModel } from './product-base-model';
import { ProductType } from './product-type';

/**
 * A single rate from 0 to 100 with up to two decimals after a point or comma, and perhaps a
 * percent sign: "7", "7,25 %" and "100.00" match, while "7.125", "5-7" and an empty text don't.
 */
const percentage = /^(\d{1,2}([.,]\d{1,2})?|100([.,]0{1,2})?)\s*%?$/;

export class ProductDepositModel extends ProductBaseModel {
  readonly GroupName = 'deposit';
  readonly ProductType = ProductType.Deposit;

  readonly PlanBalance = this.sent.number('planBalance');
  /**
   * With `UsePlanBalance` the planned balance comes first, and `??` keeps it even if it is 0. If
   * the setting is off or no planned balance was sent, `balance` is used. `PlanBalance` must
   * already be set here.
   */
  override readonly Balance =
    (ProductSettings.Instance.ProductServiceOptions.UsePlanBalance ? this.PlanBalance : undefined) ??
    this.sent.number('balance');
  readonly Caption = this.sent.text('caption');
  readonly DepositName = this.sent.text('depositName');
  readonly DescriptionText = this.sent.text('descriptionText');

  /** Percent; absent when there are several rates, which `InterestRateMultiple` tells in words. */
  readonly InterestRate = this.isSingleRate() ? this.sent.number('interestRate') : undefined;
  /**
   * Kept as it was sent: spaces are trimmed for the test alone. An empty rate leaves this empty
   * and `InterestRate` undefined.
   */
  readonly InterestRateMultiple = this.isSingleRate() ? '' : this.sent.text('interestRate');
  readonly DepositAccPercentActual = this.sent.number('depositAccPercentActual');
  readonly InterestAmountFact = this.sent.number('interestAmountFact');
  readonly RateEarlyTermination = this.sent.text('rateEarlyTermination');
  readonly DepositPeriodPayPercent = this.sent.text('depositPeriodPayPercent');
  readonly IsCapitaliz = this.sent.flag('isCapitaliz');

  /** Money may be added, or taken. */
  readonly DepositIsMove = this.sent.flag('depositIsMove');
  readonly DepositIsRemove = this.sent.flag('depositIsRemove');
  readonly IsProlongAuto = this.sent.flag('isProlongAuto');
  readonly IsEarlyTermination = this.sent.flag('isEarlyTermination');
  /** Opened in the online bank. */
  readonly IsOpenedByDBO = this.sent.text('wayOpen') === '1';

  /**
   * Must stay above `LimitFactor` and `MaxAmountAfterReplenishment`: `shareOfOriginal` reads it
   * while they are being set and would otherwise count it as 0.
   */
  readonly OriginalAmount = this.sent.number('originalAmount');
  readonly MinimumAmount = this.sent.number('minimumAmount');
  readonly AmountAvailForDebit = this.sent.number('amountAvailForDebit');
  readonly AmountDepositOnEnd = this.sent.number('amountDepositOnEnd');
  /** Below this balance nothing can be taken. */
  readonly LimitFactor = this.shareOfOriginal('limitFactor');
  readonly MaxAmountAfterReplenishment = this.shareOfOriginal('maxAmountAfterReplenishment');

  readonly ContractNumber = this.sent.text('contractNumber');
  readonly ContractDate = this.sent.date('contractDate');
  readonly RequestDate = this.sent.date('requestDate');
  readonly PeriodDeposit = this.sent.text('periodDeposit');
  readonly DepositBeginDate = this.sent.text('depositBeginDate');
  readonly DepositEndDate = this.sent.text('depositEndDate');
  readonly DepositPartialBeginDate = this.sent.text('depositPartialBeginDate');
  readonly DepositPartialEndDate = this.sent.text('depositPartialEndDate');
  readonly MinDaysCount = this.sent.number('minDaysCount');
  readonly MaxDaysCount = this.sent.number('maxDaysCount');
  readonly ReplenishmentDaysCount = this.sent.number('replenishmentDaysCount');
  readonly TerminationDaysCount = this.sent.number('terminationDaysCount');

  /** Where the interest goes. */
  readonly DepositPercentAcc = this.sent.text('depositPercentAcc');
  readonly PercentAccOtherBank = this.sent.text('percentAccOtherBank');
  readonly PercentBankBik = this.sent.text('percentBankBik');
  readonly PercentBankName = this.sent.text('percentBankName');
  readonly PercentBankCorrAccount = this.sent.text('percentBankCorrAccount');

  /** Where the money goes at the end. */
  readonly DepositCloseAcc = this.sent.text('depositCloseAcc');
  readonly EndAccOtherBank = this.sent.text('endAccOtherBank');
  readonly EndBankBik = this.sent.text('endBankBik');
  readonly EndBankName = this.sent.text('endBankName');
  readonly EndBankCorrAccount = this.sent.text('endBankCorrAccount');

  /** Whether the bank has sent a field at all: a flag that it leaves out isn't a "no". */
  tells(key: string): boolean {
    return this.sent.has(key);
  }

  private isSingleRate(): boolean {
    return percentage.test(this.sent.text('interestRate').trim());
  }

  /**
   * Turns a factor into money: 0.3 of an original amount of 100,000 gives 30,000. An absent factor
   * stays undefined, while an absent original amount counts as 0.
   */
  private shareOfOriginal(key: string): number | undefined {
    const factor = this.sent.number(key);
    return factor === undefined ? undefined : roundTo(factor * (this.OriginalAmount ?? 0), 2);
  }
}
