import { Component, computed, effect, input, output, untracked } from '@angular/core';
import { TextControlModel } from '@/ui/forms/basic';
import { IconComponent, SecondsToTimePipe, UiButtonComponent } from '@/ui/kit';
import { CodeFieldComponent } from './code-field';
import { CodeNoticeComponent } from './code-notice';
import { PayControlCodeForm } from './security-forms';

/** The step in which the user confirms in PayControl: online, or by the code that it shows for a QR code. */
@Component({
  selector: 'pay-control-form',
  imports: [CodeFieldComponent, CodeNoticeComponent, IconComponent, SecondsToTimePipe, UiButtonComponent],
  template: `
    @if (!Model().timer.IsLive) {
      <vn-icon name="history" />
      @if (Model().Loading) {
        <p role="status">Узнаём в банке, подтверждена ли операция</p>
      } @else {
        <p role="status">Время на подтверждение операции истекло</p>
        <vn-ui-button (onClick)="refresh.emit()">Повторить</vn-ui-button>
      }
    } @else if (Model().IsOfflineConfirm()) {
      @if (Model().QrCode) {
        <img [src]="Model().QrCode" alt="QR-код операции" />
      }
      <p>Отсканируйте QR-код в PayControl и введите пароль, который он покажет.</p>
      <vn-code-field
        [model]="code()"
        [length]="Model().CodeLength"
        [format]="Model().CodeFormat"
        [readonly]="Model().Loading"
        (keydown.enter)="submitForm()"
      />
      <p role="timer">{{ Model().timer.Timer | secondsToTime }}</p>
      <vn-code-notice [form]="Model()" />
      <vn-ui-button [form]="Model()" [loading]="Model().Loading" (onClick)="submitForm()">
        Подтвердить
      </vn-ui-button>
    } @else {
      <vn-icon name="shield" />
      <p role="status">Переход к подтверждению PayControl</p>
      <p role="timer">{{ Model().timer.Timer | secondsToTime }}</p>
      <p class="text-small">
        Операция ждёт Вашего решения в PayControl. Не закрывайте это окно: после подтверждения оно закроется
        само.
      </p>
    }
    <vn-ui-button type="link" [loading]="Model().Loading" (onClick)="cancel.emit()">Отмена</vn-ui-button>
  `,
  styleUrl: './code-forms.css',
  styles: `
    :host {
      align-items: center;
      text-align: center;
    }
    vn-icon {
      width: 40px;
      height: 40px;
      color: var(--accent-ink);
    }
    img {
      width: 200px;
      image-rendering: pixelated;
    }
    vn-code-field,
    vn-code-notice,
    vn-ui-button {
      align-self: stretch;
    }
  `,
})
export class PayControlFormComponent {
  readonly Model = input.required<PayControlCodeForm>();

  /** The offline code is ready for the bank. */
  readonly submit = output<void>();
  readonly cancel = output<void>();
  /** The user wants to be asked again. */
  readonly refresh = output<void>();

  protected readonly code = computed(() => this.Model().getControl<TextControlModel>('Code')!);

  private readonly typedLength = computed(() => `${this.code().CurrentValue ?? ''}`.length);

  constructor() {
    effect(() => {
      if (this.typedLength() === this.Model().CodeLength && this.Model().CodeAutoSubmit) {
        untracked(() => this.submitForm());
      }
    });
  }

  protected submitForm(): void {
    if (this.Model().checkValid() && !this.Model().Loading) {
      this.submit.emit();
    }
  }
}
