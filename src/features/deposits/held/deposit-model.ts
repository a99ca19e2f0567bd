import { DateUtils, currencySignOf, formatAmount } from '@/core/utilities';
import { ProductRequisitesViewModel } from '@/products';
import type { ProductDepositModel, RequisitesRow } from '@/products';
import { yesOrNo } from '../deposit-texts';

/** A deposit that the company holds, as its pages show it. */
export class DepositModel extends ProductRequisitesViewModel<ProductDepositModel> {
  readonly OriginalAmount = this.Model.OriginalAmount;
  /** The interest that it has earned so far. */
  readonly InterestAmountFact = this.Model.InterestAmountFact;
  readonly DepositAccPercentActual = this.Model.DepositAccPercentActual;

  /** Several rows share one `title`, so it doesn't tell them apart. */
  override get InfoTable(): RequisitesRow[] {
    const deposit = this.Model;
    const limit = deposit.Limit
      ? `${formatAmount(deposit.Limit)} ${currencySignOf(deposit.Currency || 'RUR').text}`
      : '';
    const rate = `${deposit.InterestRate || deposit.InterestRateMultiple}`;
    return [
      { text: 'Название', title: 'Alias', value: deposit.Title },
      { text: 'Номер счёта', title: 'Number', value: deposit.Number },
      { text: 'Номер договора', title: 'ContractNumber', value: deposit.ContractNumber },
      { text: 'Срок действия', title: 'PeriodDeposit', value: deposit.PeriodDeposit },
      { text: 'Дата открытия', title: 'BeginDate', value: DateUtils.toShortDate(deposit.BeginDate) },
      { text: 'Дата закрытия', title: 'EndDate', value: DateUtils.toShortDate(deposit.EndDate) },
      { text: 'Процентная ставка', title: 'InterestRate', value: rate },
      {
        text: 'Период выплаты процентов',
        title: 'DepositPercentAcc',
        value: deposit.DepositPeriodPayPercent,
      },
      {
        text: 'Счёт выплаты процентов',
        title: 'DepositPercentAcc',
        value: deposit.DepositPercentAcc,
        clickable: true,
      },
      { text: 'Неснижаемый остаток', title: 'DepositPercentAcc', value: limit },
      {
        text: 'Автопролонгация',
        title: 'DepositPercentAcc',
        value: deposit.tells('isProlongAuto') ? yesOrNo(deposit.IsProlongAuto) : '',
      },
    ].filter(({ value }) => value);
  }
}
