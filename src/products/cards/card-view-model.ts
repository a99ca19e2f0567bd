/*
 * Turns a card model into ready texts, flags and action lists. The fields are worked out once,
 * from top to bottom, when the object is constructed, and later ones read earlier ones: Expire
 * gives DaysForExpire, which gives the two flags and the notice. Their order therefore matters,
 * and a change of the model, the settings or the day shows only in a new object. The actions come
 * from two tables filtered by the card's status and the allowed orders.
 */
import { differenceInCalendarDays } from 'date-fns';
import { HistorySettings, ProductSettings } from '@/core/settings';
import { DateUtils } from '@/core/utilities';
import { ProductActionItem } from '../actions/product-action-model';
import type { ProductActionModel } from '../actions/product-action-model';
import { CardState } from '../models/card-model';
import type { CardModel } from '../models/card-model';
import type { ProductActionCode } from '../models/product-action';
import { ProductViewModel } from '../views/product-view-model';

/**
 * Keys are in lower case because the lookups lower the status first. An unlisted status gives
 * empty texts.
 */
const captions: Readonly<Record<string, readonly [status: string, hint: string] | undefined>> = {
  new: ['активна', ''],
  block: ['заблокирована', 'Доступен перевыпуск'],
  softblock: ['временно заблокирована', 'Доступна разблокировка'],
  tmpblock: ['временно заблокирована', 'Доступна разблокировка'],
};

/** Each action, the kind of order that the settings must allow for it, and the statuses that have it. */
const actions: readonly (readonly [ProductActionCode, string, readonly string[]])[] = [
  ['close_card', 'card_close_request', ['new', 'softblock', 'tmpblock', 'block']],
  ['unblock_card', 'card_block_request', ['softblock', 'tmpblock']],
  ['block_card', 'card_block_request', ['new', 'softblock', 'tmpblock']],
  ['recreate_card', 'reopen_card_request', ['new', 'block']],
  ['change_distribution_card', 'card_funds_distrib_request', ['new']],
];
/**
 * Kept apart from the other table so that the limits get a list of their own.
 */
const limitActions: typeof actions = [
  ['set_limits_card', 'card_expense_limit', ['new']],
  ['restore_limits_card', 'card_expense_limit', ['new']],
];

/** A card as its plates and pages show it. */
export class CardViewModel extends ProductViewModel<CardModel> {
  readonly MainCardNumber = this.Model.Number;
  readonly Type = this.Model.CardType;
  readonly CardTypeCaption = this.Model.CardTypeCaption;
  readonly CardSign = this.Model.CardSign;
  readonly CardHolder = this.Model.CardHolder;
  readonly CardHolderName = this.Model.CardHolderName;
  readonly ImageIconSrc = this.Model.ImageIconSrc;
  /** The first four and the last four digits, with stars between them. */
  readonly NumberSplited = numberGroups(this.Model.FormattedNumber);
  readonly HideBalance = ProductSettings.Instance.ProductBasicOptions.HideCardBalance;

  readonly Status = this.Model.Status;
  readonly State = this.Model.State;
  readonly IsBlocked = this.Model.IsBlocked;
  readonly BlockTmp = this.Model.BlockTmp;
  /**
   * Brings two wordings for a working card to one, which GetActiveStatus below compares with.
   */
  readonly StatusLocale = this.Model.StatusLocale === 'действует' ? 'активна' : this.Model.StatusLocale;
  readonly FormattedStatus = captions[this.Status.toLowerCase()]?.[0] ?? '';
  readonly FormattedStatusHint = captions[this.Status.toLowerCase()]?.[1] ?? '';
  /**
   * State must be Active in any case: a "softblock" card that the bank words as "действует" is
   * still "Заблокирована".
   */
  readonly GetActiveStatus =
    this.State === CardState.Active && (this.Active || this.StatusLocale === 'активна')
      ? 'Активна'
      : 'Заблокирована';

  /** MM/YY, as the next two. */
  readonly Expire = this.Model.Expire;
  readonly FormattedExpire = this.Model.FormattedExpire;
  /**
   * Drops the day and the century: "31.12.2026" becomes "12/26".
   */
  override readonly EndDate = DateUtils.toShortDate(this.Model.EndDate).replace(/^\d\d\.(\d\d)\.\d\d/, '$1/');
  /** MM.YYYY. */
  readonly GetExpireDate = this.Expire.replace('/', '.20');
  /** A card is good until the last day of its month. NaN when the bank names none. */
  readonly DaysForExpire = daysUntilEndOf(this.Expire);
  /**
   * NaN fails this comparison and those of ShowNotifyExpire, so an unreadable expiry shows neither
   * text.
   */
  readonly ShowMessageExpire = this.DaysForExpire < 0;
  readonly MessageExpire = 'Истек срок действия карты';
  /**
   * The last valid day counts as 0, so this range and the one of ShowMessageExpire never overlap.
   */
  readonly ShowNotifyExpire = this.DaysForExpire >= 0 && this.DaysForExpire <= 14;
  readonly NotifyExpire = this.ShowNotifyExpire ? `Срок действия истекает ${inDays(this.DaysForExpire)}` : '';

  override ProductActions = offered(actions, this.Model);
  readonly ProductLimitActions = offered(limitActions, this.Model);
}

/**
 * The middle is two fixed groups of stars whatever the length, so the hidden digits don't reach
 * the template from here. An empty number gives no groups.
 */
function numberGroups(number: string): string[] {
  const signs = number.replace(/[\s-]/g, '');
  return signs ? [signs.slice(0, 4), '****', '****', signs.slice(-4)] : [];
}

function daysUntilEndOf(expire: string): number {
  // Text without a slash leaves the year undefined, which makes the date invalid and the result
  // NaN.
  const [month, year] = expire.split('/').map(Number);
  // Day 0 is the day before the first of a month, and Date counts months from 0. So "12/26" asks
  // for day 0 of month 12 of 2026, which is 31 December 2026.
  return differenceInCalendarDays(new Date(2000 + year, month, 0), new Date());
}

/** For up to 20 days. */
function inDays(days: number): string {
  // 0 and 1 have words of their own; 3 gives "через 3 дня" and 14 gives "через 14 дней". From 21
  // on, Russian needs the singular again, hence the limit.
  return ['сегодня', 'завтра'][days] ?? `через ${days} ${days < 5 ? 'дня' : 'дней'}`;
}

/**
 * Keeps the order of the table, which is thus the order of the buttons. A new card with
 * "card_block_request" allowed gets block_card but not unblock_card, whose statuses don't include
 * "new".
 */
function offered(table: typeof actions, card: CardModel): readonly ProductActionModel[] {
  const sharesBalance = card.MoneyDistribution.toLowerCase() === 'seemain';
  // The status is compared as it comes, unlike in the captions. A code for which createModel gives
  // nothing is dropped by the empty array.
  return table
    .filter(
      ([, kind, statuses]) =>
        statuses.includes(card.Status) && HistorySettings.Instance.Basic.checkOnOrder(kind),
    )
    .filter(([code]) => code !== 'change_distribution_card' || sharesBalance)
    .flatMap(([code]) => ProductActionItem.createModel(code) ?? []);
}
