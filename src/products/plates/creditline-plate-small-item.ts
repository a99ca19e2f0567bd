import { Component } from '@angular/core';
import { IconComponent, MoneyComponent } from '@/ui/kit';
import type { CreditLineModel } from '../models/credit-line-model';
import { ProductItemBase } from '../views/product-item-base';

/** A credit line with what can still be borrowed. */
@Component({
  selector: 'creditline-plate-small-item',
  imports: [IconComponent, MoneyComponent],
  template: `
    <button type="button" class="row" (click)="openProduct()">
      <span class="row__text">
        @if (model().Model.FreeLimit !== undefined) {
          <vn-money
            class="sum plate__sum"
            [amount]="model().Model.FreeLimit"
            [currency]="model().Model.Currency"
          />
          <span class="text-small">свободный лимит</span>
        }
        <span class="text-small">{{ model().Model.CreditLineTitle || model().Title }}</span>
      </span>
      <vn-icon class="arrow" name="right" />
    </button>
  `,
  styleUrl: './plate.css',
})
export class CreditlinePlateSmallItemComponent extends ProductItemBase<CreditLineModel> {}
