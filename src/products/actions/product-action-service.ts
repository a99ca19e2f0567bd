import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular';
import { ModalService } from '@/ui/dialogs';
import { CardModel } from '../models/card-model';
import { ProductAction } from '../models/product-action';
import type { ProductBaseModel } from '../models/product-base-model';
import { ProductType } from '../models/product-type';
import { ProductService } from '../product-service';

/** Does what the user chose for a product: mostly, opens the page where it is done. */
@Injectable({ providedIn: 'root' })
export class ProductActionService {
  private readonly navigation = inject(NavController);
  private readonly modalService = inject(ModalService);
  private readonly productService = inject(ProductService);

  /** `overdraft` is the one that was tapped, for `direct_to_overdraft`. Actions that have no page do nothing. */
  handleProductAction(product: ProductBaseModel, action: ProductAction, overdraft?: ProductBaseModel): void {
    const page = productPage(product);
    switch (action) {
      case ProductAction.select:
        return this.open(page);
      case ProductAction.product_info:
        return this.open(page + (informationPages[product.ProductType] ?? ''));
      case ProductAction.requisites:
        return this.open(`${page}/requisites`);
      case ProductAction.stays:
        return this.open(`${page}/stays`);
      case ProductAction.directToAccCards:
        return this.open(`${page}/cards`);
      case ProductAction.credit_schedule:
        return this.open(`${page}/schedule`);
      case ProductAction.direct_to_overdraft:
        return overdraft && this.open(`${page}/overdraft/${overdraft.Id}`);
      case ProductAction.show:
      case ProductAction.hide:
        return this.productService.toggleVisibility(product, action === ProductAction.show);
      case ProductAction.block:
      case ProductAction.unblock:
      case ProductAction.unlock:
        return product.Status === 'block'
          ? void this.modalService.showInfo('Карта не может быть разблокирована.')
          : undefined;
    }
  }

  private open(page: string): void {
    void this.navigation.navigateForward(page);
  }
}

const informationPages: Partial<Record<ProductType, string>> = {
  [ProductType.Credit]: '/info',
  [ProductType.Deposit]: '/about',
};

function productPage(product: ProductBaseModel): string {
  switch (product.ProductType) {
    case ProductType.Card:
      return `/cabinet/account/${(product as CardModel).AccountId}/card/${product.Id}`;
    case ProductType.Credit:
      return `/cabinet/credit/${product.Id}`;
    case ProductType.CreditLine:
      return `/cabinet/credit/details-line/${product.Id}`;
    case ProductType.Deposit:
      return `/cabinet/deposit/${product.Id}`;
    default:
      return `/cabinet/account/${product.Id}`;
  }
}
