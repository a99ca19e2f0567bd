import { Component } from '@angular/core';
import { BalanceFormatDirective, CurrencySignDirective, IconComponent } from '@/ui/kit';
import type { CreditLineModel } from '../models/credit-line-model';
import { ProductItemBase } from './product-item-base';

/** A credit line with what can still be borrowed. */
@Component({
  selector: 'creditline-plate-small-item',
  imports: [BalanceFormatDirective, CurrencySignDirective, IconComponent],
  template: `
    <button type="button" class="row" (click)="openProduct()">
      <span class="row__text">
        @if (model().Model.FreeLimit !== undefined) {
          <span class="sum sum_large">
            <span [balanceFormat]="model().Model.FreeLimit"></span
            ><span [currencySign]="model().Model.Currency"></span>
          </span>
          <span class="text-small">свободный лимит</span>
        }
        <span class="text-cut">{{ model().Model.CreditLineTitle || model().Title }}</span>
      </span>
      <vn-icon class="arrow" name="right" />
    </button>
  `,
  styleUrl: './plate.css',
})
export class CreditlinePlateSmallItemComponent extends ProductItemBase<CreditLineModel> {}
