import { Component, input, output } from '@angular/core';
import { IconComponent, SecondsToTimePipe, UiButtonComponent } from '@/ui/kit';
import { PayControlCodeForm } from './security-forms';

/** The step in which the user confirms in PayControl, in this phone or another. */
@Component({
  selector: 'pay-control-form',
  imports: [IconComponent, SecondsToTimePipe, UiButtonComponent],
  template: `
    @if (Model().timer.IsLive) {
      <vn-icon name="shield" />
      <p role="status">Переход к подтверждению PayControl</p>
      <p role="timer">{{ Model().timer.Timer | secondsToTime }}</p>
      <p class="text-small">Операция ждёт Вашего решения в PayControl.</p>
    } @else {
      <vn-icon name="history" />
      <p role="status">Время на подтверждение операции истекло</p>
      <vn-ui-button (onClick)="refresh.emit()">Повторить</vn-ui-button>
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
    vn-ui-button {
      align-self: stretch;
    }
  `,
})
export class PayControlFormComponent {
  readonly Model = input.required<PayControlCodeForm>();

  readonly cancel = output<void>();
  /** The user wants to be asked again. */
  readonly refresh = output<void>();
}
