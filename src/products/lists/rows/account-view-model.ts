/*
 * Prepares an account for drawing: it wraps the cards, splits the balance into the bank's money
 * and the client's own, and divides the cards into visible and hidden. The amounts are computed
 * once, at construction, while the card lists change with `UpdateVisibilityOptions` and the
 * unfolded state lives in storage.
 */
import { WebStorage } from '@/core/storage';
import { AmountValue, maskTail } from '@/core/utilities';
import { CardVisibility, cardVisibility, formatAccCards } from '../../cards/account-cards';
import { CardViewModel } from '../../cards/card-view-model';
import { AccountModel } from '../../models/account-model';
import { ProductViewModel } from '../../views/product-view-model';
import { ProductVisibilityOptions } from '../../visibility/product-visibility-options';

/** An account with its cards, as a table of products shows it. */
export class AccountViewModel extends ProductViewModel<AccountModel> implements CardVisibility {
  override readonly CssClass = /EUR|USD|A99/i.test(this.Model.Currency) ? 'text-white' : '';
  override SmallNumber = this.Model.getSmallNumber();

  readonly AllCards = formatAccCards(this.Model);
  Cards: readonly CardViewModel[] = [];
  HiddenCards: readonly CardViewModel[] = [];
  ShowHidedCards = false;

  /**
   * A card without credit information adds nothing, but an amount of 0 is kept and still makes
   * `HaveCreditCards` true.
   */
  private readonly cardCredits = this.Model.Cards.flatMap((card) => card.CreditInformation?.Amount ?? []);
  readonly HaveCreditCards = this.cardCredits.length > 0;
  /** The part of the balance that the bank lends on the account's cards. */
  override readonly BalanceCredit = new AmountValue(
    this.cardCredits.reduce((sum, amount) => sum + amount, 0),
    this.Model.Currency,
  );
  /**
   * With a balance of 100 and card credits of 50 and 30, this is 100 - 80 = 20. A missing balance
   * counts as 0.
   */
  readonly BalanceWithoutCredit = new AmountValue(
    (this.Model.Balance ?? 0) - this.BalanceCredit.Amount,
    this.Model.Currency,
  );

  private readonly storage = new WebStorage();
  private readonly showCardsKey = `products__accountShowCards_${this.Model.Id}`;

  /** The user has unfolded the cards; the phone remembers it. */
  get ShowCards(): boolean | undefined {
    return this.storage.getValue(this.showCardsKey);
  }

  set ShowCards(show: boolean) {
    this.storage.setValue(this.showCardsKey, show);
  }

  /**
   * Overwrites this view's own fields with the result.
   */
  UpdateVisibilityOptions(options: ProductVisibilityOptions): void {
    Object.assign(this, cardVisibility(this.AllCards, options));
  }

  /**
   * Masks the full `Number` again, so repeated calls don't pile up.
   */
  changeSmallNumberLength(length: number): void {
    this.SmallNumber = maskTail(this.Number, length);
  }
}
