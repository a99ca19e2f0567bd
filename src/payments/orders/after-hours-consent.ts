import { PaymentFormSettings } from '@/documents';
import type { DocumentSettings } from '@/documents';
import { CheckboxControlModel } from '@/ui/forms';
import type { PaymentOrderModelBase } from './payment-order-model';

/** The user's consent to a payment after the bank's hours, which costs a fee. */
export class AfterHoursConsentControlModel extends CheckboxControlModel {
  private constructor(
    private readonly excludedBiks: readonly string[],
    hint: string,
  ) {
    super('AgreeExtraConditions', false, {
      label: 'Согласен с платежом в послеоперационное время',
      hint,
      showMessage: false,
    });
  }

  /** None where the bank doesn't ask for it. */
  static create({ AcceptCliBikEnabled }: DocumentSettings, hint: string) {
    return PaymentFormSettings.Instance.Form.NoAgreeExtraConditions
      ? undefined
      : new AfterHoursConsentControlModel(AcceptCliBikEnabled, hint);
  }

  /** For payments to some banks the consent can't be given. */
  followBank(bik?: string | null): void {
    const isExcluded = this.excludedBiks.includes(bik ?? '');
    if (isExcluded) {
      this.prefill(false);
    }
    this.setReadonly(isExcluded);
  }

  /** Takes the consent of an order whose bank the form has already. */
  fill({ AcceptCli }: PaymentOrderModelBase): void {
    this.prefill(!!AcceptCli && !this.Readonly);
  }
}
