/*
 * Turns one account into a table row whose cards carry menus of their own. The base class calls
 * `createViewModel` from its computed `viewModel`, so the view and each card's actions are built
 * again together. Card actions go straight to `ProductActionService`.
 */
import { Component, inject } from '@angular/core';
import { IconComponent, MoneyComponent } from '@/ui/kit';
import { ProductActionService } from '../../actions/product-action-service';
import type { CardViewModel } from '../../cards/card-view-model';
import type { AccountModel } from '../../models/account-model';
import type { ProductActionCode } from '../../models/product-action';
import { AccountViewModel } from './account-view-model';
import { ProductSelectDirective } from './product-select-directive';
import { SlidingRowComponent } from './sliding-row';

/** An account and its cards as rows of a table; each slides aside to show its actions. */
@Component({
  selector: 'account-table-item',
  imports: [IconComponent, MoneyComponent, SlidingRowComponent],
  templateUrl: './account-table-item.html',
  styleUrl: './table-row.css',
  styles: `
    .blocked {
      color: var(--ink-2);
    }
    .blocked img {
      filter: grayscale(1);
    }
  `,
})
export class AccountTableItemComponent extends ProductSelectDirective<AccountModel, AccountViewModel> {
  private readonly productActionService = inject(ProductActionService);

  /**
   * Takes the card's view from the template but hands on its raw `Model`.
   */
  protected runCardAction({ Model }: CardViewModel, action: ProductActionCode): void {
    this.productActionService.handleProductAction(Model, action);
  }

  protected override createViewModel(product: AccountModel): AccountViewModel {
    const account = new AccountViewModel(product);
    // These codes are candidates: `getFilteredActions` decides which of them the menu gets.
    account.ProductActions = account.getFilteredActions(['pay', 'refill', 'hide']);
    // `AllCards` is used rather than `Cards`, which starts empty, so hidden cards get a menu too.
    for (const card of account.AllCards) {
      card.ProductActions = card.getFilteredActions(['refill', 'block', 'hide', 'unlock']);
    }
    return account;
  }
}
