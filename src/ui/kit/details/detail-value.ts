import { Component, input } from '@angular/core';
import { BalanceFormatDirective } from '../amounts/balance-format';
import { CurrencySignDirective } from '../amounts/currency-sign';
import { DetailRow } from './detail-row';

/** What a row says, unless it has rows of its own. */
@Component({
  selector: 'vn-detail-value',
  imports: [BalanceFormatDirective, CurrencySignDirective],
  template: `
    @if (row().money; as money) {
      <span class="sum">
        <span [balanceFormat]="money.amount"></span>
        <span [currencySign]="money.currencyISO"></span>
      </span>
    } @else {
      <span [class]="row().CssClass">{{ row().text }}</span>
    }
  `,
})
export class DetailValueComponent {
  readonly row = input.required<DetailRow>();
}
