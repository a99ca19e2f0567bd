/*
 * Builds the view model behind a table row for an account and the rows for its cards. The account
 * given by the parent is wrapped anew whenever the computation reruns, then told what is visible
 * and given the actions it may offer. The template draws from that result, and an action picked on
 * a card goes to the shared product action service.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonItem, IonItemOptions, IonItemSliding } from '@ionic/angular';
import {
  AccountModel,
  CardModel,
  ProductActionCode,
  ProductActionService,
  ProductContextMenuComponent,
  ProductSelectDirective,
  ProductVisibilityService,
} from '@/products';
import { IconComponent, MoneyComponent } from '@/ui/kit';
import type { AccountCard } from '../account-cards';
import { AccountViewModel } from './account-view-model';

/** An account and its cards as rows of a table; each slides aside to show its actions. */
@Component({
  selector: 'account-table-item',
  imports: [
    IconComponent,
    IonItem,
    IonItemOptions,
    IonItemSliding,
    MoneyComponent,
    ProductContextMenuComponent,
  ],
  templateUrl: './account-table-item.html',
  styles: `
    :host {
      display: block;
    }
    :host > :not(:first-child) {
      border-top: 1px solid var(--line);
    }
    ion-item {
      --padding-start: 0;
      --inner-padding-end: 0;
    }
    .row__text .text-small {
      display: block;
      overflow-wrap: anywhere;
    }
    product-context-menu {
      flex-wrap: nowrap;
    }
    .blocked {
      color: var(--ink-2);
    }
    .blocked img {
      filter: grayscale(1);
    }
  `,
})
export class AccountTableItemComponent extends ProductSelectDirective<AccountModel | CardModel> {
  /**
   * Angular throws if a required input is read before it is bound; `viewModel` reads it lazily, so
   * creating the component is fine.
   */
  readonly model = input.required<AccountModel>();

  /** It follows the products' being hidden and shown. */
  protected readonly viewModel = computed(() => {
    // A fresh wrapper each time, because the steps below write into it; writing into one kept
    // between runs would carry old state over.
    const account = new AccountViewModel(this.model());
    account.UpdateVisibilityOptions(this.visibility.Value);
    account.ProductActions = account.getFilteredActions(['pay', 'refill', 'hide']);
    // Cards are offered blocking and unblocking but not payment, which is only in the account's
    // list.
    for (const card of account.AllCards) {
      card.ProductActions = card.getFilteredActions(['refill', 'block', 'hide', 'unlock']);
    }
    return account;
  });

  private readonly productActionService = inject(ProductActionService);
  /**
   * Declared after `viewModel`, which works because a computed runs on first read, once all the
   * fields are set.
   */
  private readonly visibility = inject(ProductVisibilityService).getVisibilityOptions();

  /**
   * Unwraps the row's view model, since the service is handed the product itself.
   */
  protected runCardAction({ Model }: AccountCard, action: ProductActionCode): void {
    this.productActionService.handleProductAction(Model, action);
  }
}
