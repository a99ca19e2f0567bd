/*
 * Draws the repaid bar of a credit with the paid amount below it. Without progress to show, the
 * bar keeps its zero widths, but the amounts still appear.
 */
import { Component, input } from '@angular/core';
import { MoneyComponent } from '@/ui/kit';
import type { CreditLineProductModel } from './credit-line-product-model';
import { RepaidBarComponent } from './repaid-bar';

/** The repaid and the overdue part of a credit, and what has been paid in words. */
@Component({
  selector: 'credit-progress-bar',
  imports: [MoneyComponent, RepaidBarComponent],
  template: `
    @let credit = model();
    @if (credit.ShowCreditProgress) {
      <vn-repaid-bar [paid]="credit.LeftAmountWidth" [overdue]="credit.OutstandingAmountWidth" />
    } @else {
      <vn-repaid-bar />
    }
    <span class="text-small">
      Внесено <vn-money [amount]="credit.NextPayAmount" [currency]="credit.Model.Currency" /> из
      <vn-money [amount]="credit.AllAmount" [currency]="credit.Model.Currency" />
    </span>
  `,
  host: { class: 'stack stack_close' },
})
export class CreditProgressBarComponent {
  /**
   * With a credit of 1000, interest of 200 and a balance of 900, the line reads 300 paid of 1200.
   */
  readonly model = input.required<CreditLineProductModel>();
}
