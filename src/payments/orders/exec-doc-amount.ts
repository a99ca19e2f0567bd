import { PaymentFormSettings } from '@/documents';
import { AmountControlModel } from '@/ui/forms';
import type { SelectControlModel } from '@/ui/forms';
import type { PaymentOrderModelBase } from './payment-order-model';

/** The kind of income of which a part may be withheld for debts. */
const seizableIncome = '1';

const anyMark = /\s?\/\/ВЗС\/\/\d+-\d{2}\/\//;

/** What was withheld from a payment of income under a writ of execution. The purpose ends with a mark that names it. */
export class ExecDocAmountControlModel extends AmountControlModel {
  private constructor(amount: AmountControlModel, revenueType: SelectControlModel) {
    const { HintExecDocAmount, WarningExecDocAmount } = PaymentFormSettings.Instance.Form;
    super('ExecDocAmount', null, {
      label: 'Сумма, взысканная по исполнительным документам',
      hint: HintExecDocAmount,
      maxValueWarning: WarningExecDocAmount,
      isPayOverLimitEnabled: true,
      currency: 'RUR',
    });
    this.Visible = false;
    revenueType.ValueChanges.subscribe((code) => {
      this.Visible = code === seizableIncome;
      if (!this.Visible) {
        this.prefill(null);
      }
    });
    amount.ValueChanges.subscribe((maxAmount) => {
      this.setOptions({ maxAmount });
      this.checkMaxAmount();
    });
  }

  /** None where the bank doesn't want to know it. */
  static create(amount: AmountControlModel, revenueType?: SelectControlModel) {
    return PaymentFormSettings.Instance.Form.ShowExecDocAmount && revenueType
      ? new ExecDocAmountControlModel(amount, revenueType)
      : undefined;
  }

  /** " //ВЗС//1500-50//" for 1500.5; "" when nothing was withheld. */
  get mark(): string {
    return this.CurrentValue ? ` //ВЗС//${this.CurrentValue.toFixed(2).replace('.', '-')}//` : '';
  }

  /** Takes the amount of an order whose kind of income the form has already. */
  fill({ ExecDocAmount }: PaymentOrderModelBase): void {
    this.prefill((this.Visible && ExecDocAmount) || null);
  }

  /** A purpose without the mark that this field writes anew. */
  withoutMark(purpose = ''): string {
    return this.mark ? purpose.replace(anyMark, '') : purpose;
  }

  /** Completes an order that has its purpose already. */
  write(order: PaymentOrderModelBase): void {
    order.ExecDocAmount = this.CurrentValue || undefined;
    order.Description = this.withoutMark(order.Description) + this.mark;
  }
}
