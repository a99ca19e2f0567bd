import { CurrencyAliases } from '@/core/utilities';
import {
  AmountControlModel,
  CheckboxControlModel,
  FormManagerBase,
  ImageSelectItem,
  RangeSliderControlModel,
  SelectControlModel,
} from '@/ui/forms';

export class MonthCalculatorValues {
  Amount = 0;
  CurrIsoCode = '';
  Months = 0;
  Move = false;
  Remove = false;
  ProcentsMonthPeriod = false;
}

/** What the calculator by months asks. */
export class DepositCalculatorFormModel extends FormManagerBase<MonthCalculatorValues> {
  readonly amount = new AmountControlModel('Amount', 10_000, { label: 'Сумма вклада', required: true });
  readonly currency = new SelectControlModel(
    'Currency',
    CurrencyAliases[0].Alias,
    CurrencyAliases.map(({ Alias }) => new ImageSelectItem(Alias, Alias)),
    { label: 'Валюта вклада' },
  );
  readonly months: RangeSliderControlModel;
  readonly move = new CheckboxControlModel('Move', true, { label: 'Возможность пополнения' });
  readonly monthly = new CheckboxControlModel('ProcentsMonthPeriod', false, {
    label: 'Ежемесячная капитализация',
  });
  readonly remove = new CheckboxControlModel('Remove', true, { label: 'Частичное снятие' });

  constructor(months: readonly number[]) {
    super(() => new MonthCalculatorValues());
    this.months = new RangeSliderControlModel(
      'Months',
      null,
      { label: 'Срок вклада (в месяцах)' },
      { RangeList: months },
    );
    this.initialize();
  }

  protected override getControls() {
    return [this.amount, this.currency, this.months, this.move, this.monthly, this.remove];
  }

  protected override updateModel(values: MonthCalculatorValues): void {
    values.Amount = this.amount.CurrentValue;
    values.CurrIsoCode = this.currency.CurrentValue as string;
    values.Months = this.months.CurrentValue;
    values.Move = this.move.CurrentValue;
    values.Remove = this.remove.CurrentValue;
    values.ProcentsMonthPeriod = this.monthly.CurrentValue;
  }
}
