/*
 * Shows a summary of one period as a card: the period's name, then income and outgoings side by
 * side, each with its currency. It computes nothing itself and takes the sums ready from its one
 * input.
 */
import { Component, input } from '@angular/core';
import { BalanceFormatDirective, CurrencySignDirective } from '@/ui/kit';
import type { CashFlowSummary } from './cash-flow-summary';

/** What came in and what went out over a period. */
@Component({
  selector: 'history-cash-flow',
  imports: [BalanceFormatDirective, CurrencySignDirective],
  template: `
    @let flow = transaction();
    <p class="text-strong">{{ flow.DateRange }}</p>
    <dl class="side-by-side">
      <div>
        <dt class="text-small">Приход</dt>
        <dd class="sum sum_in">
          + <span [balanceFormat]="flow.Income.Amount"></span
          ><span [currencySign]="flow.Income.Currency"></span>
        </dd>
      </div>
      <div>
        <dt class="text-small">Расход</dt>
        <dd class="sum">
          - <span [showMinusSign]="false" [balanceFormat]="flow.Outcome.Amount"></span
          ><span [currencySign]="flow.Outcome.Currency"></span>
        </dd>
      </div>
    </dl>
  `,
  styles: `
    dl.side-by-side > div {
      min-width: max-content;
    }
  `,
  host: { class: 'card card_pad stack stack_close' },
})
export class HistoryCashFlowComponent {
  /**
   * `Outcome.Amount` is below 0, but the template writes the "-" itself and turns the directive's
   * sign off, so that -30 doesn't get two.
   */
  readonly transaction = input.required<CashFlowSummary>();
}
