import { AppValidators, CheckboxControlModel, PhoneControlModel, TextControlModel } from '@/ui/forms';
import type { ControlModel } from '@/ui/forms';
import type { PaymentOrderModelBase } from '../orders';

/** Tells the payee of the payment. */
export class NoticeFields {
  readonly enabled = new CheckboxControlModel('NotifyReceiverEnabled', false, {
    label: 'Уведомить об оплате',
    hint: 'Введите в поля ниже номер телефона и/или e-mail для отправки уведомления',
    showMessage: false,
  });
  readonly phone = new PhoneControlModel('NotifyReceiverPhone', '', { label: 'SMS на телефон' });
  readonly email = new TextControlModel('NotifyReceiverEmail', '', {
    label: 'Уведомление на e-mail',
    customValidators: [AppValidators.emailValidator],
  });

  private canSendSms = false;

  constructor() {
    this.enabled.ValueChanges.subscribe(() => this.toggle());
    this.toggle();
  }

  get controls(): ControlModel[] {
    return [this.enabled, this.phone, this.email];
  }

  /** The bank sends messages only for accounts with SMS informing. */
  allowSms(allowed: boolean): void {
    this.canSendSms = allowed;
    this.toggle();
  }

  fill({ NotifyReceiverEnabled, NotifyReceiverPhone, NotifyReceiverEmail }: PaymentOrderModelBase): void {
    this.phone.prefill(NotifyReceiverPhone);
    this.email.prefill(NotifyReceiverEmail);
    this.enabled.prefill(NotifyReceiverEnabled);
  }

  write(order: PaymentOrderModelBase): void {
    const read = (field: TextControlModel) =>
      field.Disabled ? undefined : (field.CurrentValue ?? undefined);
    order.NotifyReceiverEnabled = this.enabled.CurrentValue;
    order.NotifyReceiverPhone = read(this.phone);
    order.NotifyReceiverEmail = read(this.email);
  }

  private toggle(): void {
    this.phone.setEnableState(this.enabled.CurrentValue && this.canSendSms);
    this.email.setEnableState(this.enabled.CurrentValue);
  }
}
