import { DateUtils } from '@/core/utilities';
import {
  AccountModel,
  AccountSubType,
  CardViewModel,
  CardVisibility,
  ProductRequisitesViewModel,
  ProductVisibilityOptions,
  cardVisibility,
  formatAccCards,
} from '@/products';
import { isMetalCode } from './metals';
import type { NsoSummaryModel } from './minimum-balance/nso-summary-model';

/** An account as its pages show it, with the restrictions that were known when it was made. */
export class AccountProductModel extends ProductRequisitesViewModel<AccountModel> implements CardVisibility {
  override readonly EndDate = DateUtils.toShortDate(this.Model.EndDate) || '∞';
  override readonly FormattedNumber = this.Model.FormattedNumber.replaceAll('.', ' ');
  readonly ChargesAmountForMonth = `${this.Model.ChargesAmountForMonth || ''}`;
  readonly IsMetall = isMetalCode(this.Model.Currency);
  readonly IsCardAccount = this.Model.Type === '7' && this.Model.SubType === AccountSubType.Card;
  /** The balance that has to stay on the account. */
  readonly NsoDetailsModel?: NsoSummaryModel;

  readonly AllCards = formatAccCards(this.Model);
  Cards: readonly CardViewModel[] = [];
  HiddenCards: readonly CardViewModel[] = [];
  ShowHidedCards = false;

  /** `HasNsoRights`: the company may agree with the bank on a minimum balance. */
  constructor(
    account: AccountModel,
    readonly HasNsoRights = false,
    minimumBalance?: NsoSummaryModel,
  ) {
    super(account);
    this.NsoDetailsModel = HasNsoRights && minimumBalance?.Contracts.length ? minimumBalance : undefined;
  }

  UpdateVisibilityOptions(options: ProductVisibilityOptions): void {
    Object.assign(this, cardVisibility(this.AllCards, options));
  }
}
