import { Component, booleanAttribute, computed, input } from '@angular/core';
import { MoneyComponent } from '@/ui/kit';
import type { ProductItem } from '../models/select-product-control-model';

/** Credits are known by their title, not by a number. */
const credit = 3;

/** An account or card in a list: its title, the end of its number, the user's name for it and the money on it. */
@Component({
  selector: 'vn-product-line',
  imports: [MoneyComponent],
  template: `
    {{ product().Title }}
    @if (number()) {
      <span class="number">{{ number() }}</span>
    }
    <span class="balance">
      {{ alias() }}
      @if (product().Balance !== undefined && !withoutBalance()) {
        @if (alias()) {
          ·
        }
        <vn-money [amount]="product().Balance" [currency]="product().Currency" />
      }
    </span>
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
  readonly withoutBalance = input(false, { transform: booleanAttribute });

  protected readonly alias = computed(() => {
    const { Alias, Title } = this.product();
    return Alias === Title ? '' : Alias;
  });
  protected readonly number = computed(() => {
    const { ProductType, HeadNumber, SmallNumber } = this.product();
    return ProductType === credit ? '' : this.head() ? HeadNumber : SmallNumber;
  });
}
