/*
 * Decides what a product's menu offers and in which order. `getProductActions` starts with the
 * transfer actions, taken from the bank's lists if the caller has them and otherwise from the
 * product's state, adds rename and hide or show, and ends with what the product's class calls for.
 * `when` turns each condition into a list of one or no action, so the order of the spreads is the
 * order of the menu. The functions build new arrays and leave their arguments unchanged.
 */
import { AccountModel } from '../models/account-model';
import { CardModel } from '../models/card-model';
import { CreditModel } from '../models/credit-model';
import { ProductAction } from '../models/product-action';
import type { ProductBaseModel } from '../models/product-base-model';
import { ProductDepositModel } from '../models/product-deposit-model';
import type { ProductListModel } from '../models/product-list-model';

const { block, close_contr, create_card, graph, hide, limit_card, notification, pay, payLoan } =
  ProductAction;
const { product_info, refill, rename, show, unblock, unlock, withdraw } = ProductAction;

/** The products that a transfer between the company's own may debit, and those that it may credit. */
export interface TransferProducts {
  /**
   * Standing in this list allows pay, or withdraw for a deposit that permits it.
   */
  readonly AccIdProducts: ProductListModel;
  /**
   * Standing in this list allows refill, or payLoan for a credit.
   */
  readonly CorrAccIdProducts: ProductListModel;
}

/** What a product offers, in the order of its menu. Without `transfers` its own state decides about moving money. */
export function getProductActions(product: ProductBaseModel, transfers?: TransferProducts): ProductAction[] {
  // Lists that are given but empty still count, and then no transfer is allowed.
  const moves = transfers
    ? getAllowedTransferActions(product, transfers)
    : getSelfFreeTransferActions(product);
  // rename is in the array already, so hide or show lands right after it.
  const common = setVisibilityActions(product, [...moves, rename]);
  if (product instanceof AccountModel) {
    return [...common, product_info, ...when(product.Type === '7', create_card)];
  }
  if (product instanceof CardModel) {
    // A blocked card drops the common actions, leaving for example "unblock hide". `IsBlocked`
    // wins if both flags are set.
    if (product.IsBlocked || product.BlockTmp) {
      return setVisibilityActions(product, [product.IsBlocked ? unblock : unlock]);
    }
    // A type 3 card offers pay even if the transfers left it out, then as the last entry. The
    // check on `moves` keeps it from appearing twice.
    const mayPay = product.Type === '3' && !moves.includes(pay);
    return [...common, block, product_info, limit_card, notification, ...when(mayPay, pay)];
  }
  if (product instanceof ProductDepositModel) {
    return [...common, close_contr, product_info, graph];
  }
  // Other kinds, such as a credit line, offer nothing, whatever `moves` holds.
  return product instanceof CreditModel ? [...common, product_info] : [];
}

/** The actions with "hide" or "show", whichever fits the product now, where the other stood or else at the end. */
export function setVisibilityActions(
  { IsShow }: ProductBaseModel,
  actions: readonly ProductAction[],
): ProductAction[] {
  const isEntry = (action: ProductAction) => action === show || action === hide;
  // The place is that of the first hide or show. Nothing before it gets filtered out, so the index
  // still fits the shorter list: for a hidden product [pay, hide, rename] has place 1, becomes
  // [pay, rename] and ends as [pay, show, rename].
  const place = actions.findIndex(isEntry);
  const result: ProductAction[] = actions.filter((action) => !isEntry(action));
  result.splice(place < 0 ? result.length : place, 0, IsShow ? hide : show);
  return result;
}

/** The actions with those of `last` moved to the end, in that order. */
export function setPositionActions(
  actions: readonly ProductAction[],
  last: readonly ProductAction[],
): ProductAction[] {
  // The order comes from `last`; its actions that weren't there before aren't added.
  return [
    ...actions.filter((action) => !last.includes(action)),
    ...last.filter((action) => actions.includes(action)),
  ];
}

function getSelfFreeTransferActions(product: ProductBaseModel): ProductAction[] {
  const { IsActive, IsCredit, Balance = 0 } = product;
  const deposit = product instanceof ProductDepositModel ? product : undefined;
  const hasMoney = IsActive && Balance > 0;
  // A deposit without a `LimitFactor` is compared with Infinity and so never offers withdraw. With
  // a balance of 500, a limit of 400 allows it and a limit of 500 doesn't.
  return [
    ...when(IsActive && !IsCredit && (!deposit || deposit.DepositIsMove), refill),
    ...when(IsCredit, payLoan),
    ...when(hasMoney && !!deposit?.DepositIsRemove && Balance > (deposit.LimitFactor ?? Infinity), withdraw),
    ...when(hasMoney && !deposit && !(product instanceof CreditModel), pay),
  ];
}

function getAllowedTransferActions(product: ProductBaseModel, transfers: TransferProducts): ProductAction[] {
  // A card is looked up by its account, not by its own id.
  const id = product instanceof CardModel ? product.AccountId : product.Id;
  const isIn = ({ AllProducts }: ProductListModel) => AllProducts.some(({ Id }) => Id === id);
  const isDebited = isIn(transfers.AccIdProducts);
  const deposit = product instanceof ProductDepositModel ? product : undefined;
  // Balance and activity play no part here, but a deposit still needs `DepositIsRemove` for
  // withdraw.
  return [
    ...when(isIn(transfers.CorrAccIdProducts), product.IsCredit ? payLoan : refill),
    ...when(isDebited && !!deposit?.DepositIsRemove, withdraw),
    ...when(isDebited && !deposit && !(product instanceof CreditModel), pay),
  ];
}

function when(isOffered: boolean, action: ProductAction): ProductAction[] {
  return isOffered ? [action] : [];
}
