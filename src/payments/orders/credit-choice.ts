import { Component, input } from '@angular/core';
import { CheckboxControlComponent, SelectProductControlComponent } from '@/ui/forms/basic';
import { AlertComponent } from '@/ui/kit';
import { CreditFields } from './credit-fields';

/** Offers to pay with borrowed money, and asks from which credit. */
@Component({
  selector: 'vn-credit-choice',
  imports: [AlertComponent, CheckboxControlComponent, SelectProductControlComponent],
  template: `
    @let credits = fields();
    <checkbox-control [model]="credits.enabled" />
    @if (credits.enabled.CurrentValue) {
      @if (credits.isExistCreditProducts) {
        <select-product-control [model]="credits.credit" />
      } @else {
        <vn-alert withIcon type="attention">За счет будущих кредитов</vn-alert>
      }
    }
  `,
  host: { class: 'stack' },
})
export class CreditChoiceComponent {
  readonly fields = input.required<CreditFields>();
}
