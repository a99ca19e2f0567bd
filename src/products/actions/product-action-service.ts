import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import { ModalService } from '@/ui/dialogs';
import { AccountModel } from '../models/account-model';
import { CardModel } from '../models/card-model';
import type { ProductActionCode } from '../models/product-action';
import type { ProductBaseModel } from '../models/product-base-model';
import { ProductType } from '../models/product-type';
import { ProductService } from '../product-service';

/** Other products tell about themselves on their first page. */
const infoPages: Partial<Record<ProductType, string>> = {
  [ProductType.Credit]: '/info',
  [ProductType.Deposit]: '/about',
  [ProductType.CreditLine]: '/about',
};

/** The pages of a card that its claims and limits have. */
const cardPages: Partial<Record<ProductActionCode, string>> = {
  block_card: '/claims/block_card',
  unblock_card: '/claims/unblock_card',
  set_limits_card: '/limits',
  restore_limits_card: '/limits',
};

const blocking: readonly ProductActionCode[] = ['block', 'unblock', 'lock', 'unlock'];
const notBuilt: readonly ProductActionCode[] = [
  'withdraw',
  'copyReq',
  'close_contr',
  'rename',
  'overdraft',
  'depositChangeAcc',
  'graph',
];

/** Carries out what the user chose in a product's menu. An action that it doesn't know has no effect. */
@Injectable({ providedIn: 'root' })
export class ProductActionService {
  private readonly navigation = inject(NavController);
  private readonly modalService = inject(ModalService);
  private readonly productService = inject(ProductService);

  /** `overdraft` is the one that was tapped, for `direct_to_overdraft`; without it the account's first is opened. */
  handleProductAction(
    product: ProductBaseModel,
    action: ProductActionCode,
    overdraft?: ProductBaseModel,
  ): void {
    const [first, below] = [productPage(product), pageBelow(product, action, overdraft)];
    if (first && below !== undefined) {
      void this.navigation.navigateForward(first + below);
    } else if (action === 'show' || action === 'hide') {
      this.productService.toggleVisibility(product, action === 'show');
    } else if (blocking.includes(action) && product instanceof CardModel && product.Status === 'block') {
      this.modalService.showInfo('Карта не может быть разблокирована.');
    } else if (notBuilt.includes(action)) {
      this.modalService.showInfo('Раздел в разработке');
    }
  }
}

/** The address of a product's first page; empty for a card whose account isn't known. */
export function productPage(product: ProductBaseModel): string {
  const id = encodeURIComponent(product.Id);
  switch (product.ProductType) {
    case ProductType.Account:
      return `/cabinet/account/${id}`;
    case ProductType.Card: {
      const accountId = encodeURIComponent((product as CardModel).AccountId);
      return accountId && `/cabinet/account/${accountId}/card/${id}`;
    }
    case ProductType.Credit:
      return `/cabinet/credit/${id}`;
    case ProductType.Deposit:
      return `/cabinet/deposit/${id}`;
    case ProductType.CreditLine:
      return `/cabinet/credit/details-line/${id}`;
  }
}

/** Where an action leads, seen from the product's first page; nothing when it opens no page. */
function pageBelow(
  product: ProductBaseModel,
  action: ProductActionCode,
  tapped?: ProductBaseModel,
): string | undefined {
  const account = product instanceof AccountModel ? product : undefined;
  const overdraft = account && (tapped ?? account.Overdrafts.at(0));
  const pages: Partial<Record<ProductActionCode, string>> = {
    ...(product instanceof CardModel && cardPages),
    select: '',
    product_info: infoPages[product.ProductType] ?? '',
    requisites: product.ProductType === ProductType.CreditLine ? '/about' : '/requisites',
    stays: account && '/stays',
    credit_schedule: '/schedule',
    directToAccCards: account?.Cards.length ? '/cards' : undefined,
    direct_to_overdraft: overdraft && `/overdraft/${encodeURIComponent(overdraft.Id)}`,
  };
  return pages[action];
}
