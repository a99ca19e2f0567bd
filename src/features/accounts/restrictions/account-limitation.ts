/*
 * Builds a small table from an account's balance and the two waiting sums of its card index. The
 * rows are recomputed when the account input changes.
 */
import { Component, computed, input } from '@angular/core';
import { toFactRows } from '@/products/facts';
import { ProductInfoTableComponent } from '@/ui/kit';
import type { AccountProductModel } from '../account-product-model';

/** What is on an account, and how much waits to be taken from it. */
@Component({
  selector: 'account-limitation',
  imports: [ProductInfoTableComponent],
  template: `<vn-product-info-table class="card card_pad" [model]="rows()" />`,
})
export class AccountLimitationComponent {
  readonly account = input.required<AccountProductModel>();

  protected readonly rows = computed(() => {
    const { Model, CardIndex } = this.account();
    // An unknown balance shows a dash, while a balance of 0 is still shown as an amount. A waiting
    // sum of 0 is handed on as undefined, the same as when there is no card index.
    return toFactRows([
      Model.Balance === undefined
        ? ['Фактический остаток', '—']
        : ['Фактический остаток', Model.Balance, Model.Currency],
      [
        'Сумма неоплаченных документов, ожидающих списания',
        CardIndex?.RestAmountCatalog1 || undefined,
        Model.Currency,
      ],
      ['Сумма документов, ожидающих акцепта', CardIndex?.RestAmountCatalog2 || undefined, Model.Currency],
    ]);
  });
}
