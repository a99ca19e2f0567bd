import { Directive } from '@angular/core';
import { CardModel, CardViewModel, ProductItemBase } from '@/products';

/** A plate or row of one card. */
@Directive()
export abstract class CardItemBase extends ProductItemBase<CardModel, CardViewModel> {
  protected override createViewModel(card: CardModel): CardViewModel {
    return new CardViewModel(card);
  }
}
