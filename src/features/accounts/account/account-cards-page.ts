/*
 * Lists the cards of the account that the address names and hands a tapped card to the product
 * actions. The cards come through accountPageData, which loads them again when products change. A
 * row counts as active only when the card has neither block. IsBlocked is tested before BlockTmp
 * for the label, so a card with both reads 'Заблокирована'.
 */
import { Component, inject } from '@angular/core';
import { CardModel, ProductActionService } from '@/products';
import { IconComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { accountPageData } from '../account-page-data';

/** The cards of an account. */
@Component({
  selector: 'vn-account-cards-page',
  imports: [IconComponent, LoadedComponent, PageComponent],
  template: `
    <vn-page title="Карты">
      <vn-loaded
        [data]="cards"
        failedTitle="Не удалось загрузить карты"
        emptyTitle="Карт пока нет"
        emptyIcon="card"
      >
        <div class="card">
          @for (card of cards.value(); track card.Id) {
            @let isActive = !card.IsBlocked && !card.BlockTmp;
            <button
              type="button"
              class="row"
              [class.is-active]="isActive"
              [class.is-blocked]="card.IsBlocked"
              [class.is-light-block]="card.BlockTmp"
              (click)="openCard(card)"
            >
              <span class="mark"><vn-icon [name]="isActive ? 'card' : 'lock'" /></span>
              <span class="row__text">
                {{ card.Title || 'Корпоративная карта' }}
                <span class="text-small holder">{{ card.CardHolderName }} {{ card.getSmallNumber() }}</span>
                @if (!isActive) {
                  <span class="text-small">{{
                    card.IsBlocked ? 'Заблокирована' : 'Временно заблокирована'
                  }}</span>
                }
              </span>
              <vn-icon class="arrow" name="right" />
            </button>
          }
        </div>
      </vn-loaded>
    </vn-page>
  `,
  styles: `
    .row {
      overflow-wrap: anywhere;
    }
    .text-small {
      display: block;
    }
    .holder {
      text-transform: uppercase;
    }
    .row:not(.is-active),
    .row:not(.is-active) .mark {
      color: var(--ink-2);
    }
    .row:not(.is-active) .mark {
      background: var(--ground);
    }
  `,
})
export class AccountCardsPage {
  /**
   * Set as a field because accountPageData calls inject, which works only while the component is
   * being created. getCards fails when the list of accounts or of cards didn't come, so an empty
   * list here means that there are no cards, not that loading went wrong.
   */
  protected readonly cards = accountPageData((accounts, id) => accounts.getCards(id));

  private readonly productActionService = inject(ProductActionService);

  /**
   * Passes on the card model from the list itself; where the tap leads is decided by the action
   * service.
   */
  protected openCard(card: CardModel): void {
    this.productActionService.handleProductAction(card, 'select');
  }
}
