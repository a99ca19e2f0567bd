import { Component, input } from '@angular/core';
import { ModalComponentBase } from '@/ui/dialogs';
import { AlertComponent, UiButtonComponent } from '@/ui/kit';

/** What the bank warns of before it takes a document. */
@Component({
  selector: 'warning-confirmation',
  imports: [AlertComponent, UiButtonComponent],
  template: `
    <header class="modal__header"><h2 class="modal__title">Внимание</h2></header>
    <div class="modal__content stack">
      @for (message of messages(); track $index) {
        <vn-notification-alert type="attention" withIcon>{{ message }}</vn-notification-alert>
      }
      <p>Продолжить выполнение?</p>
    </div>
    <footer class="modal__footer">
      <div class="modal__controls">
        <vn-ui-button class="modal__button" (onClick)="submit.next(true)">ОК</vn-ui-button>
        <vn-ui-button class="modal__button" type="secondary" (onClick)="cancel.next()">Отмена</vn-ui-button>
      </div>
    </footer>
  `,
})
export class WarningConfirmationComponent extends ModalComponentBase<true> {
  readonly messages = input.required<readonly string[]>();
}
