import { Component } from '@angular/core';
import { ClickAnimationDirective, IconComponent, MoneyComponent } from '@/ui/kit';
import type { AccountModel } from '../models/account-model';
import { ProductItemBase } from '../views/product-item-base';

/** An account with its cards, overdrafts and restrictions. */
@Component({
  selector: 'account-plate-small-item',
  imports: [ClickAnimationDirective, IconComponent, MoneyComponent],
  templateUrl: './account-plate-small-item.html',
  styleUrl: './plate.css',
})
export class AccountPlateSmallItemComponent extends ProductItemBase<AccountModel> {}
