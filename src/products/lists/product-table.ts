/*
 * Sorts the products into groups by kind for an accordion and passes the user's choices on to the
 * action service. The groups are derived from the product list, while their open state comes from
 * OpenGroups, which keeps it in session storage. Toggling therefore writes to both the group in
 * sight and the storage, so that groups built later start in the same state.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { groupByKey, stopEvent } from '@/core/utilities';
import { ModalService } from '@/ui/dialogs';
import { AccordionItemComponent, IconComponent } from '@/ui/kit';
import { ProductActionService } from '../actions/product-action-service';
import { AccountModel } from '../models/account-model';
import { CreditLineModel } from '../models/credit-line-model';
import { CreditModel } from '../models/credit-model';
import type { ProductActionCode } from '../models/product-action';
import type { ProductBaseModel } from '../models/product-base-model';
import { ProductDepositModel } from '../models/product-deposit-model';
import { ProductType } from '../models/product-type';
import { CreditlinePlateSmallItemComponent } from '../plates/creditline-plate-small-item';
import { ProductPlatesGroup } from '../views/product-plates-group';
import type { ProductViewModel } from '../views/product-view-model';
import { OpenGroups } from './open-groups';
import { ProductCreateButtonComponent } from './product-create-button';
import { AccountTableItemComponent } from './rows/account-table-item';
import { CreditTableItemComponent } from './rows/credit-table-item';
import { DepositTableItemComponent } from './rows/deposit-table-item';

/** The titles of groups that are called otherwise here than on the main page. */
const titles: Partial<Record<ProductType, string>> = {
  [ProductType.Account]: 'Счета и карты',
  [ProductType.CreditLine]: 'Кредитные Линии',
};

/** Products in groups by their kind, and the button that adds one. Cards stand in the row of their account. */
@Component({
  selector: 'product-table',
  imports: [
    AccordionItemComponent,
    AccountTableItemComponent,
    CreditTableItemComponent,
    CreditlinePlateSmallItemComponent,
    DepositTableItemComponent,
    IconComponent,
    ProductCreateButtonComponent,
  ],
  templateUrl: './product-table.html',
  styles: `
    [accordion-mark] {
      display: grid;
      color: var(--error-ink);
    }
    li + li {
      border-top: 1px solid var(--line);
    }
  `,
  host: { class: 'stack' },
})
export class ProductTableComponent {
  readonly products = input<readonly ProductBaseModel[]>([]);
  /** The products are loaded: a kind that isn't among them is one that the company doesn't have. */
  readonly productInited = input(false);
  /** The kind of product that the user wants to add. */
  readonly createProduct = output<ProductActionCode>();

  /**
   * Rebuilt whenever the products change, with new group objects each time. An account, a card and
   * a deposit give two groups, as the card is filtered out first. Reading `openGroups`, which is
   * declared further down, works because a computed runs at its first read and not while the
   * fields are being set.
   */
  protected readonly Groups = computed(() => {
    const products = this.products().filter((product) => product.ProductType !== ProductType.Card);
    return groupByKey(products, (product) => product.ProductType).map(({ Values }) =>
      this.createGroup(Values),
    );
  });

  private readonly productActionService = inject(ProductActionService);
  private readonly modalService = inject(ModalService);
  private readonly openGroups = inject(OpenGroups);

  /** The company is known to have no product of this kind. */
  needProduct(type: ProductType): boolean {
    // The loaded flag comes first: while loading, the list may be empty without meaning that the
    // company lacks the kind, so the answer is false.
    return this.productInited() && !this.Groups().some(({ Type }) => Type === type);
  }

  /**
   * The common way to the action service for menu choices and for payLoan().
   */
  selectMenu(product: ProductBaseModel, action: ProductActionCode): void {
    this.productActionService.handleProductAction(product, action);
  }

  /**
   * Takes the row's view model and unwraps its product. The event goes to stopEvent() before the
   * payment action starts.
   */
  payLoan({ Model }: ProductViewModel, event?: Event): void {
    stopEvent(event);
    this.selectMenu(Model, 'payLoan');
  }

  inDevelop(): void {
    this.modalService.showInfo('Раздел в разработке');
  }

  protected toggleExpanded(group: ProductPlatesGroup): void {
    // Changes the group in place, which doesn't make `Groups` compute again.
    group.Opened = !group.Opened;
    // Without this the group would fall back to its earlier state as soon as the products change
    // and the groups are rebuilt.
    this.openGroups.setOpen(group.Type, group.Opened);
  }

  /**
   * This and the next three checks are type guards: they test the class, not ProductType, and let
   * the template pass the product on with its exact type.
   */
  protected isAccount(product: ProductBaseModel): product is AccountModel {
    return product instanceof AccountModel;
  }

  protected isCredit(product: ProductBaseModel): product is CreditModel {
    return product instanceof CreditModel;
  }

  protected isDeposit(product: ProductBaseModel): product is ProductDepositModel {
    return product instanceof ProductDepositModel;
  }

  protected isCreditLine(product: ProductBaseModel): product is CreditLineModel {
    return product instanceof CreditLineModel;
  }

  /**
   * Expects products of one kind and at least one of them, since the first decides the group's
   * type. Groups made from existing products meet this.
   */
  private createGroup(products: readonly ProductBaseModel[]): ProductPlatesGroup {
    const type = products[0].ProductType;
    // For kinds without an entry in `titles` this passes undefined, leaving the title to
    // ProductPlatesGroup.
    const group = new ProductPlatesGroup(type, products, titles[type]);
    // For accounts with nothing stored yet, this call also writes the open state to the storage.
    group.Opened = this.openGroups.isOpen(type);
    return group;
  }
}
