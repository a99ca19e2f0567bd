import { Component, input } from '@angular/core';
import { AmountValue } from '@/core/utilities';
import { BalanceFormatDirective, CurrencySignDirective } from '@/ui/kit';

/** Who gets how much: it leads wherever the user signs or confirms. A sum that is a ready text goes in as content. */
@Component({
  selector: 'vn-operation-subject',
  imports: [BalanceFormatDirective, CurrencySignDirective],
  template: `
    @if (caption()) {
      <p class="text-small">{{ caption() }}</p>
    }
    @for (money of amounts(); track money.Currency) {
      <p class="sum sum_large">
        <span [balanceFormat]="money.Amount"></span><span [currencySign]="money.Currency"></span>
      </p>
    }
    <ng-content />
  `,
  host: { class: 'subject' },
  styles: `
    :host {
      display: block;
      padding: var(--s3) var(--s4);
      border-radius: var(--r-card);
      background: var(--ground);
      overflow-wrap: anywhere;
    }
  `,
})
export class OperationSubjectComponent {
  readonly caption = input<string>();
  readonly amounts = input<readonly AmountValue[]>([]);
}
