/*
 * Supplies the step that wraps a raw card in its view, so a subclass such as
 * `CardPlatesItemComponent` needs only a template.
 */
import { Directive } from '@angular/core';
import { CardViewModel } from '../../cards/card-view-model';
import { CardModel } from '../../models/card-model';
import { ProductItemBase } from '../../views/product-item-base';

/** A plate or row of one card. */
@Directive()
export abstract class CardItemBase extends ProductItemBase<CardModel, CardViewModel> {
  protected override createViewModel(card: CardModel): CardViewModel {
    return new CardViewModel(card);
  }
}
