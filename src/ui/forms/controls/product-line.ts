import { Component, booleanAttribute, computed, input } from '@angular/core';
import { BalanceFormatDirective, CurrencySignDirective } from '@/ui/kit';
import type { ProductItem } from '../models/select-product-control-model';

/** Credits are known by their title, not by a number. */
const credit = 3;

/** An account or card in a list: its title, the end of its number, and the money on it. */
@Component({
  selector: 'product-line',
  imports: [BalanceFormatDirective, CurrencySignDirective],
  template: `
    {{ product().Title }}
    @if (number()) {
      <span class="number">{{ number() }}</span>
    }
    @if (product().Balance !== undefined) {
      <span class="balance">
        <span [balanceFormat]="product().Balance"></span>
        <span [currencySign]="product().Currency"></span>
      </span>
    }
  `,
  styles: `
    .number {
      margin-left: var(--s1);
      color: var(--ink-2);
      white-space: nowrap;
    }
    .balance {
      display: block;
      color: var(--ink-2);
      font: var(--t-small);
    }
  `,
})
export class ProductLineComponent {
  readonly product = input.required<ProductItem>();
  /** The product stands in the closed field. */
  readonly head = input(false, { transform: booleanAttribute });

  protected readonly number = computed(() => {
    const { ProductType, HeadNumber, SmallNumber } = this.product();
    return ProductType === credit ? '' : this.head() ? HeadNumber : SmallNumber;
  });
}
