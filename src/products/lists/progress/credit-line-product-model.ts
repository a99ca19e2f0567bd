import { CreditProductModel, percentOf } from '../../credits/credit-product-model';

/** A credit with how far it is repaid, for plates and table rows. */
export class CreditLineProductModel extends CreditProductModel {
  private readonly contract = this.Model.CreditInformation;

  readonly OpenDate = this.contract?.OpenDate;
  readonly AvailableAmount = this.contract?.AvailableAmount;
  /** The credit with its interest. */
  readonly AllAmount = (this.contract?.Amount ?? 0) + (this.contract?.PercentAmount ?? 0);
  /** What has been paid of that. */
  readonly NextPayAmount = this.AllAmount - (this.Model.Balance ?? 0);
  readonly PercNextPayAmount = Math.max(percentOf(this.NextPayAmount, this.AllAmount), 0);

  readonly CreditProgress = (this.contract?.Amount ?? 0) - (this.contract?.CreditCurrentDebtOnLoan ?? 0);
  readonly CreditProgressProcents = Math.floor(percentOf(this.CreditProgress, this.contract?.Amount ?? 0));
  readonly ShowCreditProgress =
    this.contract?.Amount !== undefined && !!this.contract.CreditCurrentDebtOnLoan;
}
