import { Component } from '@angular/core';
import {
  BalanceFormatDirective,
  ClickAnimationDirective,
  CurrencySignDirective,
  IconComponent,
} from '@/ui/kit';
import type { AccountModel } from '../models/account-model';
import { ProductItemBase } from './product-item-base';

/** An account with its cards, overdrafts and restrictions. */
@Component({
  selector: 'account-plate-small-item',
  imports: [BalanceFormatDirective, ClickAnimationDirective, CurrencySignDirective, IconComponent],
  templateUrl: './account-plate-small-item.html',
  styleUrl: './plate.css',
})
export class AccountPlateSmallItemComponent extends ProductItemBase<AccountModel> {}
