/*
 * Lets the user set the limit of a card and go on, with the button enabled while the amount has no
 * errors; nothing is shown while the form is loading.
 */
import { Component, input, output } from '@angular/core';
import { AmountControlComponent } from '@/ui/forms';
import { UiButtonComponent } from '@/ui/kit';
import type { OpenCardFormModel } from './open-card-form-model';

/** The step of a virtual card's issue in which its limit is set. */
@Component({
  selector: 'card-limit',
  imports: [AmountControlComponent, UiButtonComponent],
  template: `
    <h3 class="text-strong">Лимит по карте</h3>
    @if (!model().Loading) {
      <amount-control [model]="model().limitAmount" [options]="{ showLabel: false }" />
      <vn-ui-button
        [enabled]="!model().limitAmount.Control.state().errors"
        (onClick)="toNextStep.emit(model())"
      >
        Продолжить
      </vn-ui-button>
    }
  `,
  host: { class: 'stack' },
})
export class CardLimitComponent {
  readonly model = input.required<OpenCardFormModel>();
  /**
   * Hands on the same form that came in, with the limit already in its control, so the parent has
   * no value to copy.
   */
  readonly toNextStep = output<OpenCardFormModel>();
}
