/*
 * Wraps an account's cards for display and sorts them by visibility. A missing account gives an
 * empty list, so callers need no check of their own.
 */
import type { AccountModel } from '../models/account-model';
import type { ProductVisibilityOptions } from '../visibility/product-visibility-options';
import { CardViewModel } from './card-view-model';

/** Which of an account's cards a list shows. */
export interface CardVisibility {
  readonly Cards: readonly CardViewModel[];
  readonly HiddenCards: readonly CardViewModel[];
  readonly ShowHidedCards: boolean;
}

export function formatAccCards(account?: AccountModel): CardViewModel[] {
  return (account?.Cards ?? []).map((card) => new CardViewModel(card));
}

export function cardVisibility(
  cards: readonly CardViewModel[],
  { ShowHidden }: ProductVisibilityOptions,
): CardVisibility {
  // The lists may overlap: with ShowHidden.Cards on, a hidden card is in Cards and in HiddenCards.
  return {
    Cards: cards.filter(({ Hidden }) => ShowHidden.Cards || !Hidden),
    HiddenCards: cards.filter(({ Hidden }) => Hidden),
    ShowHidedCards: ShowHidden.Cards,
  };
}
