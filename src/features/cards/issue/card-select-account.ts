/*
 * Offers the accounts held by the model and passes the model on when the button is clicked. The
 * button looks at the account control's errors alone, since fields of later steps, such as the
 * required code word, may still be empty here.
 */
import { Component, computed, input, output } from '@angular/core';
import { SelectProductControlComponent } from '@/ui/forms';
import { UiButtonComponent } from '@/ui/kit';
import type { OpenCardFormModel } from './open-card-form-model';

/** The step of a card's issue in which its account is chosen. */
@Component({
  selector: 'card-select-account',
  imports: [SelectProductControlComponent, UiButtonComponent],
  template: `
    <select-product-control [model]="model().account" [options]="{ label: productNumberLabel() }" />
    <vn-ui-button [enabled]="!model().account.Control.state().errors" (onClick)="toNextStep.emit(model())">
      Продолжить
    </vn-ui-button>
  `,
  host: { class: 'stack' },
})
export class CardSelectAccountComponent {
  readonly model = input.required<OpenCardFormModel>();
  /**
   * CardIssueSample ignores this payload and picks 'limit' or 'branch' from form.Virtual.
   */
  readonly toNextStep = output<OpenCardFormModel>();

  /**
   * Virtual reads a signal, so the label follows a later changeType().
   */
  protected readonly productNumberLabel = computed(() =>
    this.model().Virtual
      ? 'Выберите счет для выпуска виртуальной карты'
      : 'Выберите счет для выпуска дебетовой карты',
  );
}
