/*
 * Shows two coloured parts of a bar and a line of text, with widths and sums read ready-made from
 * the view model. ShowCreditProgress governs the coloured parts alone; the text is rendered either
 * way.
 */
import { Component, input } from '@angular/core';
import { MoneyComponent } from '@/ui/kit';
import type { CreditLineProductModel } from './credit-line-product-model';

/** The repaid and the overdue part of a credit, and what has been paid in words. */
@Component({
  selector: 'credit-progress-bar',
  imports: [MoneyComponent],
  template: `
    @let credit = model();
    <span class="bar">
      @if (credit.ShowCreditProgress) {
        <span class="bar__paid" [style.width]="credit.LeftAmountWidth"></span>
        <span class="bar__overdue" [style.width]="credit.OutstandingAmountWidth"></span>
      }
    </span>
    <span class="text-small">
      Внесено <vn-money [amount]="credit.NextPayAmount" [currency]="credit.Model.Currency" /> из
      <vn-money [amount]="credit.AllAmount" [currency]="credit.Model.Currency" />
    </span>
  `,
  styleUrl: './bar.css',
  host: { class: 'stack stack_close' },
})
export class CreditProgressBarComponent {
  /**
   * Takes the view model, not the raw credit: the widths exist only there, and the currency is
   * reached through its Model.
   */
  readonly model = input.required<CreditLineProductModel>();
}
