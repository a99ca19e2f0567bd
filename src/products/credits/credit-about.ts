/*
 * Lays out a credit's terms as a table whose rows are recomputed when the model input changes.
 */
import { Component, computed, input } from '@angular/core';
import { ProductInfoTableComponent } from '@/ui/kit';
import { toFactRows } from '../facts/fact-rows';
import type { CreditProductModel } from './credit-product-model';

/** The terms of a credit. */
@Component({
  selector: 'credit-about',
  imports: [ProductInfoTableComponent],
  template: `<vn-product-info-table class="card card_pad" [model]="rows()" />`,
})
export class CreditAboutComponent {
  readonly model = input.required<CreditProductModel>();

  protected readonly rows = computed(() => {
    const { CreditInformation: contract, FormattedInterestRate, Model } = this.model();
    // The contract may be missing, hence the optional reads. An amount of 0 is turned into
    // undefined, so it is handed on as an unknown sum and not as zero.
    return toFactRows([
      ['Номер кредитного договора', contract?.ContractNum],
      ['Сумма кредита', contract?.Amount || undefined, Model.Currency],
      ['Процентная ставка', FormattedInterestRate],
      ['Валюта', Model.Currency],
      ['Действует с', contract?.OpenDate],
    ]);
  });
}
