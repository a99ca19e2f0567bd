import { Component, input, output } from '@angular/core';
import { SelectControlComponent, TextControlComponent } from '@/ui/forms/basic';
import { UiButtonComponent } from '@/ui/kit';
import { CodeNoticeComponent } from './code-notice';
import { SecurityFormBase } from './security-forms';

/** The step in which the user types a one-time key, or the password from one of their devices. */
@Component({
  selector: 'ksk-form, otp-form',
  imports: [CodeNoticeComponent, SelectControlComponent, TextControlComponent, UiButtonComponent],
  template: `
    @if (Model().getControl('Otp'); as tokens) {
      <select-control [model]="tokens" />
    }
    <text-control [model]="Model().getControl('Code')" />
    <vn-code-notice [form]="Model()" />
    <vn-ui-button [form]="Model()" [loading]="Model().Loading" (onClick)="submit.emit()">
      Подтвердить
    </vn-ui-button>
    <vn-ui-button type="link" (onClick)="cancel.emit()">Отмена</vn-ui-button>
  `,
  styleUrl: './code-forms.css',
})
export class KeyFormComponent {
  readonly Model = input.required<SecurityFormBase>();

  readonly submit = output<void>();
  readonly cancel = output<void>();
}
