/*
 * Gathers the data for a showcase of card components and runs the dialog that blocks or unblocks a
 * card. The card list comes first: the statement is loaded for its first card, while the kinds of
 * limits load on their own. Blocking goes from the list of reasons to a dialog and then to the
 * bank, and ends by telling the card service that cards have to be updated.
 */
import { Component, inject } from '@angular/core';
import { subDays } from 'date-fns';
import { Observable, finalize, map, of } from 'rxjs';
import { ServerRecord } from '@/core/utilities';
import { CardModel, CardState } from '@/products';
import { CardPlatesItemComponent } from '@/products/lists';
import { ModalService } from '@/ui/dialogs';
import { DateRange } from '@/ui/forms';
import { MoneyComponent, UiButtonComponent } from '@/ui/kit';
import { LoadedComponent } from '@/ui/shell';
import { Sample, SectionPage } from '@/ui/showcase';
import { CompanyData } from '@/user';
import { CardService } from '../card-service';
import { CardStatementService } from '../card-statement-service';
import { CardsSliderComponent } from '../issue/cards-slider';
import { CardBlockComponent } from '../lock/card-block';
import { CardLockFormModel } from '../lock/card-lock-form-model';
import { CardLockReason } from '../lock/card-lock-models';
import { CardLockService } from '../lock/card-lock-service';
import { CardCatalogueService } from '../order/card-catalogue-service';
import { CardSmsInformComponent } from '../sms/card-sms-inform';
import { CardTableItemComponent } from '../tables/card-table-item';
import { CardIssueSample } from './card-issue-sample';

/** What cards have that no page shows. A row's menu has the actions that `history.basic.orderTypes` allows. */
@Component({
  selector: 'vn-cards-section',
  imports: [
    CardIssueSample,
    CardPlatesItemComponent,
    CardSmsInformComponent,
    CardTableItemComponent,
    CardsSliderComponent,
    LoadedComponent,
    MoneyComponent,
    Sample,
    SectionPage,
    UiButtonComponent,
  ],
  templateUrl: './cards-section.html',
  styles: `
    vn-card-table-item {
      overflow: hidden;
    }
  `,
})
export class CardsSection {
  private readonly cardService = inject(CardService);
  private readonly lockService = inject(CardLockService);
  private readonly statementService = inject(CardStatementService);
  private readonly catalogue = inject(CardCatalogueService);

  protected readonly modalService = inject(ModalService);
  /**
   * reloadOn is evaluated at once, unlike load, so cardService has to be declared above this
   * field.
   */
  protected readonly cards = new CompanyData({
    load: () => this.cardService.getCardList(),
    reloadOn: this.cardService.onCardChange(),
  });
  /**
   * Depends on `cards`: until the list is there, or when it is empty, the id is undefined and load
   * answers with an empty list instead of asking the bank.
   */
  protected readonly statement = new CompanyData({
    params: () => this.cards.value()?.at(0)?.Id,
    load: (cardId) => (cardId ? this.loadStatement(cardId) : of([])),
  });
  protected readonly limitKinds = new CompanyData({ load: () => this.catalogue.getCardLimitsTypes() });

  protected isActive(card: CardModel): boolean {
    return card.State === CardState.Active;
  }

  /**
   * The reasons are fetched before the dialog opens, because its form model takes them in the
   * constructor; if that fails, no dialog appears.
   */
  protected askToToggleBlock(card: CardModel): void {
    this.lockService.getLockCardReasons().subscribe({
      next: (reasons) => this.openLockDialog(card, reasons),
      error: (error: unknown) => this.modalService.showError(error),
    });
  }

  /**
   * The model is told whether the card's State is Active, while the dialog gets the separate
   * IsBlocked flag as isPermanent; the two need not be opposites.
   */
  private openLockDialog(card: CardModel, reasons: readonly CardLockReason[]): void {
    const model = new CardLockFormModel(card, this.isActive(card), reasons);
    const dialog = this.modalService.show(CardBlockComponent, { model, isPermanent: card.IsBlocked });
    // The dialog only reports the submit and stays open during the request. After a failure it is
    // still there with Loading cleared, so the same model can be submitted again.
    dialog.instance.submit.subscribe(() => {
      model.Loading = true;
      this.lockService
        .toggleBlockCard(model.toModel()!)
        .pipe(finalize(() => (model.Loading = false)))
        .subscribe({
          next: () => {
            dialog.close();
            this.modalService.showSuccess('Заявление отправлено в банк.');
            // Called only after the bank has accepted the request; `cards` watches this service's
            // onCardChange().
            this.cardService.updateCard();
          },
          error: (error: unknown) => this.modalService.showError(error),
        });
    });
  }

  /**
   * Reads the last 30 days, counted anew at each call: on 31 March the period starts on 1 March.
   */
  private loadStatement(cardId: string): Observable<ServerRecord[]> {
    const period = new DateRange({ from: subDays(new Date(), 30), to: new Date() });
    return this.statementService.getCardHistory(cardId, period).pipe(
      map(({ Result = [], ErrorModel: refusal }) => {
        // A refusal can come inside an answer that arrived normally. Thrown here, it becomes a
        // load error instead of passing for a statement without entries; a missing Result without
        // a refusal does give an empty list.
        if (refusal) {
          throw refusal;
        }
        return Result.map((entry) => new ServerRecord(entry));
      }),
    );
  }
}
