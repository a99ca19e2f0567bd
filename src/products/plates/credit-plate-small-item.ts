import { Component } from '@angular/core';
import { IconComponent, MoneyComponent } from '@/ui/kit';
import type { CreditModel } from '../models/credit-model';
import { ProductItemBase } from '../views/product-item-base';

/** A credit with what is left of it and what is to be paid next. */
@Component({
  selector: 'credit-plate-small-item',
  imports: [IconComponent, MoneyComponent],
  templateUrl: './credit-plate-small-item.html',
  styleUrl: './plate.css',
})
export class CreditPlateSmallItemComponent extends ProductItemBase<CreditModel> {}
