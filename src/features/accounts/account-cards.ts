/*
 * Wraps an account's cards for display and sorts them by the visibility options. Without an
 * account the list is empty.
 */
import { AccountModel, CardModel, ProductViewModel, ProductVisibilityOptions } from '@/products';

export type AccountCard = ProductViewModel<CardModel>;

/** Which of an account's cards a list shows. */
export interface CardVisibility {
  readonly Cards: readonly AccountCard[];
  readonly HiddenCards: readonly AccountCard[];
  readonly ShowHidedCards: boolean;
}

export function formatAccCards(account?: AccountModel): AccountCard[] {
  return (account?.Cards ?? []).map((card) => new ProductViewModel(card));
}

export function cardVisibility(
  cards: readonly AccountCard[],
  { ShowHidden }: ProductVisibilityOptions,
): CardVisibility {
  // Of three cards with one hidden, Cards has two, or all three once ShowHidden.Cards is on;
  // HiddenCards has that one either way.
  return {
    Cards: cards.filter(({ Hidden }) => ShowHidden.Cards || !Hidden),
    HiddenCards: cards.filter(({ Hidden }) => Hidden),
    ShowHidedCards: ShowHidden.Cards,
  };
}
