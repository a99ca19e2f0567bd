/*
 * Shows the form of a claim to block or unblock one card, both chosen by the route. The `type`
 * parameter picks the claim, and `cardId` the card, which is fetched before the form is made
 * because the form needs its id. The manager then applies the bank's setup, and the template draws
 * the controls that belong to the chosen claim. Leaving by the back button and finishing the claim
 * both lead to the card's own page.
 */
import { Component, inject, signal } from '@angular/core';
import { Observable, switchMap, throwError } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { routeParameters } from '@/core/navigation';
import { DocumentFormFrameComponent, DocumentFormPage, requestTexts } from '@/documents';
import { CardModel } from '@/products';
import {
  CheckboxControlComponent,
  DatePickerControlComponent,
  RadioButtonControlComponent,
  SelectControlComponent,
  TextControlComponent,
} from '@/ui/forms';
import { CardService } from '../card-service';
import { CardClaimFormModel } from './card-claim-form';
import { CardClaimFormManager } from './card-claim-form-manager';
import { CardClaimActions } from './card-claim-model';

/** Asks the bank to block or to unblock a card. */
@Component({
  selector: 'vn-card-claim-page',
  imports: [
    CheckboxControlComponent,
    DatePickerControlComponent,
    DocumentFormFrameComponent,
    RadioButtonControlComponent,
    SelectControlComponent,
    TextControlComponent,
  ],
  template: `
    <vn-document-form-frame [title]="claim?.title ?? 'Карта'" [page]="this">
      @if (data.value(); as form) {
        <div class="card card_pad stack">
          <div class="text-strong">{{ card()?.Title }} {{ card()?.getSmallNumber() }}</div>
          @if (form.isBlocking) {
            <select-control [model]="form.blockReason" />
            <div class="side-by-side">
              <date-picker-control [model]="form.lossDate" />
              <text-control [model]="form.lossTime" />
            </div>
            <text-control [model]="form.description" />
            <text-control [model]="form.phone" />
          } @else {
            <radio-button-control [model]="form.unblockReason" />
          }
          @if (form.isAgree.Visible) {
            <checkbox-control [model]="form.isAgree">
              @if (form.ConditionsUrl) {
                Я соглашаюсь с
                <a target="_blank" rel="noopener" [href]="form.ConditionsUrl">условиями</a> блокировки карты
              } @else {
                Я соглашаюсь с условиями блокировки карты
              }
            </checkbox-control>
          }
        </div>
      }
    </vn-document-form-frame>
  `,
})
export class CardClaimPage extends DocumentFormPage<CardClaimFormModel> {
  protected override readonly manager = inject(CardClaimFormManager);
  protected override readonly texts = {
    ...requestTexts,
    saved: 'Заявление сохранено.',
    sent: 'Заявление отправлено в банк.',
  };
  /**
   * Looked up once, when the page is created. 'block_card' finds the claim of type
   * 'request_lock_card_velk'; a word that isn't in the table leaves this undefined, which
   * `fillForm` turns into an error.
   */
  protected readonly claim = CardClaimActions.find(
    ({ productAction }) => productAction === routeParameters().params['type'],
  );
  /**
   * Kept apart from the form, for the heading above the controls. It is empty until the card has
   * come, hence the `?.` in the template.
   */
  protected readonly card = signal<CardModel | undefined>(undefined);

  private readonly cardService = inject(CardService);

  /**
   * Goes to the same address as a finished claim, so the two ways out can't diverge.
   */
  override toBack(): void {
    this.replaceWith(this.getNextPage());
  }

  protected override fillForm(): Observable<CardClaimFormModel> {
    const { claim } = this;
    // Stops before any request is made. The check also narrows the type, so that `claim.doctype`
    // below is known to be there.
    if (!claim) {
      return throwError(() => ErrorModel.notFound('Такого заявления нет'));
    }
    return this.cardService.requireCard(routeParameters(this.route).params['cardId'] ?? '').pipe(
      switchMap((card) => {
        // Set before the form is initialised, so the heading has its card by the time the form is
        // drawn.
        this.card.set(card);
        // The id comes from the card that was found, not from the address, and ends up as the
        // claim's `AccId`.
        return this.manager.initialize(new CardClaimFormModel(claim.doctype, card.Id));
      }),
    );
  }

  protected override getNextPage(): string {
    // Read from the route at each call. `id` is the account in the address and `cardId` the card,
    // and both must be present for the path to be whole.
    const { id, cardId } = routeParameters(this.route).params;
    return `/cabinet/account/${id}/card/${cardId}/about`;
  }
}
