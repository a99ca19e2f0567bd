import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular';
import type { CardModel } from '../models/card-model';
import { ProductAction } from '../models/product-action';
import type { ProductBaseModel } from '../models/product-base-model';
import { ProductType } from '../models/product-type';

/** Other products tell about themselves on their first page. */
const infoPages: Partial<Record<ProductType, string>> = {
  [ProductType.Credit]: '/info',
  [ProductType.Deposit]: '/about',
};

/** Leads from a product to its pages. */
@Injectable({ providedIn: 'root' })
export class ProductActionService {
  private readonly navigation = inject(NavController);

  /** `overdraft` is the one that was tapped, for `direct_to_overdraft`. */
  handleProductAction(product: ProductBaseModel, action: ProductAction, overdraft?: ProductBaseModel): void {
    void this.navigation.navigateForward(firstPage(product) + pageBelow(product, action, overdraft));
  }
}

function firstPage(product: ProductBaseModel): string {
  switch (product.ProductType) {
    case ProductType.Account:
      return `/cabinet/account/${product.Id}`;
    case ProductType.Card:
      return `/cabinet/account/${(product as CardModel).AccountId}/card/${product.Id}`;
    case ProductType.Credit:
      return `/cabinet/credit/${product.Id}`;
    case ProductType.Deposit:
      return `/cabinet/deposit/${product.Id}`;
    case ProductType.CreditLine:
      return `/cabinet/credit/details-line/${product.Id}`;
  }
}

function pageBelow(product: ProductBaseModel, action: ProductAction, overdraft?: ProductBaseModel): string {
  switch (action) {
    case ProductAction.select:
      return '';
    case ProductAction.product_info:
      return infoPages[product.ProductType] ?? '';
    case ProductAction.requisites:
      return '/requisites';
    case ProductAction.stays:
      return '/stays';
    case ProductAction.credit_schedule:
      return '/schedule';
    case ProductAction.directToAccCards:
      return '/cards';
    case ProductAction.direct_to_overdraft:
      return overdraft ? `/overdraft/${overdraft.Id}` : '';
  }
}
