/*
 * Shows one card and sends each chosen action to a dialog or to another page. Both the menu and
 * the row of buttons end in `act`, which opens the rename dialog for 'edit' and looks up an
 * address for the rest. The card is refreshed through `CardService.updateCard`, whose change
 * signal makes `cardPageData` load it again. That happens on entering the page and whenever the
 * document list changes.
 */
import { Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { NavController } from '@ionic/angular/common';
import { HistoryBaseService } from '@/documents';
import { CardState, CardViewModel, ProductRenameModalComponent } from '@/products';
import { ContentMenuComponent, ModalService } from '@/ui/dialogs';
import { ActionButtonModel, DetailsActionComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { CardService } from '../card-service';
import { CardInfoBadgeComponent } from './card-info-badge';
import { cardPageData } from './card-page-data';

/**
 * Keys are the action codes of the menu and the buttons. A new action needs an entry here or its
 * own branch in `act`, or else the address would end in 'undefined'.
 */
const pages: Readonly<Record<string, string>> = {
  block: 'claims/block_card',
  unblock: 'claims/unblock_card',
  'to_about-card': 'requisites',
  'set-limits': 'limits',
  settings: 'settings',
};

/** A card, and the ways to all that can be done with it. */
@Component({
  selector: 'vn-card-about-page',
  imports: [
    CardInfoBadgeComponent,
    ContentMenuComponent,
    DetailsActionComponent,
    LoadedComponent,
    PageComponent,
  ],
  template: `
    @let card = data.value();
    <vn-page [title]="card?.Title ?? 'Карта'">
      @if (card) {
        <vn-content-menu page-menu [model]="menu()" (toAction)="act(card, $event)" />
      }
      <vn-loaded [data]="data" failedTitle="Не удалось загрузить карту" emptyTitle="Карта не найдена">
        @if (card) {
          <div class="stack">
            <card-info-badge [model]="card" />
            <details-action [model]="buttons" (toAction)="act(card, $event)" />
          </div>
        }
      </vn-loaded>
    </vn-page>
  `,
})
export class CardAboutPage {
  protected readonly data = cardPageData();
  /** A card that is blocked for a while can be unblocked, or blocked for good. */
  protected readonly menu = computed(() => {
    // An active card gets renaming and blocking, a blocked one renaming and unblocking, and a card
    // in another state all three. With no card the state is `undefined`, but the template hides
    // the menu then.
    const state = this.data.value()?.State;
    return [
      new ActionButtonModel('edit', 'Редактировать название'),
      ...(state === CardState.Blocked ? [] : [new ActionButtonModel('block', 'Заблокировать')]),
      ...(state === CardState.Active ? [] : [new ActionButtonModel('unblock', 'Разблокировать')]),
    ];
  });
  protected readonly buttons = [
    new ActionButtonModel('to_about-card', 'О карте', 1),
    new ActionButtonModel('set-limits', 'Лимиты', 2),
    new ActionButtonModel('settings', 'Настройки', 3),
  ];

  private readonly route = inject(ActivatedRoute);
  private readonly navigation = inject(NavController);
  private readonly modalService = inject(ModalService);
  private readonly cardService = inject(CardService);

  /**
   * `takeUntilDestroyed` without arguments works only in an injection context, hence the
   * constructor; it ends the subscription together with the page.
   */
  constructor() {
    // The bank carries a claim out some time after it is sent.
    inject(HistoryBaseService)
      .onDocumentListChange()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.cardService.updateCard());
  }

  /** Whether a card is blocked is never answered from what was loaded earlier. */
  ionViewWillEnter(): void {
    // Announces a change instead of calling the load directly, so other pages that show cards
    // refresh too.
    this.cardService.updateCard();
  }

  protected act(card: CardViewModel, action: string): void {
    if (action === 'edit') {
      // The dialog gets the product itself, not the view model wrapped around it.
      void this.modalService.open(ProductRenameModalComponent, { product: card.Model });
    } else {
      // The path is relative to this page's route, which keeps the same card: 'set-limits' leads
      // to '../limits'.
      void this.navigation.navigateForward([`../${pages[action]}`], { relativeTo: this.route });
    }
  }
}
