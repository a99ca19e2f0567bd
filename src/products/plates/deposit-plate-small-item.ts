/*
 * Draws a deposit as one button that opens its page through the inherited `openProduct`. The sum
 * is left out if there is no balance, but an amount of 0 is shown, because the condition tests the
 * balance object. The dot appears only together with the short number.
 */
import { Component } from '@angular/core';
import { IconComponent, MoneyComponent } from '@/ui/kit';
import type { ProductDepositModel } from '../models/product-deposit-model';
import { ProductItemBase } from '../views/product-item-base';

@Component({
  selector: 'deposit-plate-small-item',
  imports: [IconComponent, MoneyComponent],
  template: `
    <button type="button" class="row" (click)="openProduct()">
      <span class="row__text">
        @if (model().Balance; as balance) {
          <vn-money class="sum plate__sum" [amount]="balance.Amount" [currency]="balance.Currency" />
        }
        <span class="text-small">
          {{ model().Title }}
          @if (model().SmallNumber) {
            ·&nbsp;{{ model().SmallNumber }}
          }
        </span>
      </span>
      <vn-icon class="arrow" name="right" />
    </button>
  `,
  styleUrl: './plate.css',
})
export class DepositPlateSmallItemComponent extends ProductItemBase<ProductDepositModel> {}
