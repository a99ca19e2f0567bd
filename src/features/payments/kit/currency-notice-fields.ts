import { AppValidators, CheckboxControlModel, PhoneControlModel, TextControlModel } from '@/ui/forms';

/** Where the beneficiary would be told of a transfer. The document has no place for it, so no page asks. */
export class CurrencyNoticeFields {
  readonly enabled = new CheckboxControlModel('NotifyReceiverEnabled', false, {
    label: 'Уведомить о переводе',
    hint: 'Введите в поля ниже номер телефона и/или e-mail для отправки уведомления',
    showMessage: false,
  });
  readonly phone = new PhoneControlModel('NotifyReceiverPhone', '', {
    label: 'SMS на телефон',
    disabled: true,
  });
  readonly email = new TextControlModel('NotifyReceiverEmail', '', {
    label: 'Уведомление на e-mail',
    customValidators: [AppValidators.emailValidator],
    disabled: true,
  });
  readonly controls = [this.enabled, this.phone, this.email];

  constructor() {
    this.enabled.ValueChanges.subscribe((isOn) =>
      [this.phone, this.email].forEach((field) => field.setEnableState(isOn)),
    );
  }
}
