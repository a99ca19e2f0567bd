/*
 * Shows the last two fields of a card order and lets the host go on once the form passes its
 * check. The controls work on the shared OpenCardFormModel, so the output carries no data: the
 * host holds the same model and does the sending.
 */
import { Component, input, output } from '@angular/core';
import { CheckboxControlComponent, TextControlComponent } from '@/ui/forms';
import { UiButtonComponent } from '@/ui/kit';
import type { OpenCardFormModel } from './open-card-form-model';

/** The last step of a card's issue: the code word and the consent. Its button waits for the whole form. */
@Component({
  selector: 'card-secret-word',
  imports: [CheckboxControlComponent, TextControlComponent, UiButtonComponent],
  template: `
    <h3 class="text-strong">Кодовое слово</h3>
    <p class="text-small">
      Придумайте свое кодовое слово. Оно понадобится для вашей идентификации как держателя карты при обращении
      в банк по телефону.
    </p>
    <text-control [model]="model().secretWord" />
    <checkbox-control [model]="model().agreeRules" [options]="consent" />
    <vn-ui-button [form]="model()" [loading]="model().Loading" (onClick)="next()">
      Выпустить карту
    </vn-ui-button>
  `,
  host: { class: 'stack' },
})
export class CardSecretWordComponent {
  readonly model = input.required<OpenCardFormModel>();
  readonly toNextStep = output<void>();

  protected readonly consent = {
    label:
      'Я ознакомился и согласен с Договором об открытии карточного счета и осуществлении операций с использованием банковской карты АО «АБ «Merrowby», Правилами пользования картой и Тарифами в действующей редакции',
  };

  /**
   * Runs checkValid() on the model as a whole, not just on this step's two fields; on failure
   * nothing is emitted and the step stays. In CardIssueSample the output leads to form.submit(),
   * which checks again before it builds the request.
   */
  protected next(): void {
    if (this.model().checkValid()) {
      this.toNextStep.emit();
    }
  }
}
