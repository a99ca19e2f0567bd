/*
 * Asks for a PIN in a dialog and hands it to whoever opened it. The component owns a form with one
 * required field; Enter and the confirm button both lead to sendPin, which submits the value only
 * when the form is valid. Cancelling goes past the form.
 */
import { Component } from '@angular/core';
import { CertificateSettings } from '@/core/settings';
import { ModalComponentBase } from '@/ui/dialogs';
import { ControlInputType, FormManagerBase, TextControlComponent, TextControlModel } from '@/ui/forms/basic';
import { UiButtonComponent } from '@/ui/kit';

export class DevicePinForm extends FormManagerBase {
  readonly code = new TextControlModel('Code', '', {
    label: 'Введите PIN-код устройства:',
    required: true,
    autofocus: true,
    inputType: ControlInputType.password,
    hideTogglePasswordVisibleIcon: CertificateSettings.Instance.Base.HideTogglePasswordVisibleIcon,
  });

  constructor() {
    super();
    // A subclass's fields are set only after super() returns, so code exists by the time this
    // runs.
    this.initialize();
  }

  protected override getControls() {
    return [this.code];
  }
}

/** Asks for the PIN of a token, which is its result. */
@Component({
  selector: 'crypto-login',
  imports: [TextControlComponent, UiButtonComponent],
  template: `
    <header class="modal__header"><h2 class="modal__title">Подтвердите операцию</h2></header>
    <div class="modal__content stack">
      <text-control [model]="form.code" (keydown.enter)="sendPin()" />
      <vn-ui-button (onClick)="sendPin()">Подтвердить</vn-ui-button>
      <vn-ui-button type="link" (onClick)="cancel.next()">Отмена</vn-ui-button>
    </div>
  `,
})
export class CryptoLoginComponent extends ModalComponentBase<string> {
  protected readonly form = new DevicePinForm();

  protected sendPin(): void {
    if (this.form.checkValid()) {
      this.submit.next(`${this.form.code.getValue()}`);
    } else {
      // The dialog stays open here, since nothing is submitted.
      this.form.markAsTouched();
    }
  }
}
