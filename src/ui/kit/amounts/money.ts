import { Component, input } from '@angular/core';
import { BalanceFormatDirective } from './balance-format';
import { CurrencySignDirective } from './currency-sign';

/** An amount with its currency's sign: 1 284 350,20 ₽. Nothing while the amount isn't known. */
@Component({
  selector: 'vn-money',
  imports: [BalanceFormatDirective, CurrencySignDirective],
  template: `
    @if ((amount() ?? '') !== '') {
      <span [balanceFormat]="amount()"></span><span [currencySign]="currency()"></span>
    }
  `,
  host: { style: 'white-space: nowrap' },
})
export class MoneyComponent {
  readonly amount = input.required<number | string | null | undefined>();
  readonly currency = input.required<string | null | undefined>();
}
