import { Component } from '@angular/core';
import { BalanceFormatDirective, CurrencySignDirective, IconComponent } from '@/ui/kit';
import type { ProductDepositModel } from '../models/product-deposit-model';
import { ProductItemBase } from './product-item-base';

@Component({
  selector: 'deposit-plate-small-item',
  imports: [BalanceFormatDirective, CurrencySignDirective, IconComponent],
  template: `
    <button type="button" class="row" (click)="openProduct()">
      <span class="row__text">
        @if (model().Balance; as balance) {
          <span class="sum sum_large">
            <span [balanceFormat]="balance.Amount"></span><span [currencySign]="balance.Currency"></span>
          </span>
        }
        <span class="plate__line">
          <span class="text-cut">{{ model().Title }}</span>
          <span>{{ model().SmallNumber }}</span>
        </span>
      </span>
      <vn-icon class="arrow" name="right" />
    </button>
  `,
  styleUrl: './plate.css',
})
export class DepositPlateSmallItemComponent extends ProductItemBase<ProductDepositModel> {}
