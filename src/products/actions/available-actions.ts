/*
 * Works out a product's menu from the product alone. `availableActions` puts the transfers from
 * `transferActions` first, then rename and hide or show, then what the product's class adds; a
 * kind without a branch gets an empty menu. `replaceVisibilityAction` works on a list that already
 * exists and changes just its hide or show entry.
 */
import { AccountModel } from '../models/account-model';
import { CardModel } from '../models/card-model';
import { CreditModel } from '../models/credit-model';
import { ProductAction } from '../models/product-action';
import type { ProductBaseModel } from '../models/product-base-model';
import { ProductDepositModel } from '../models/product-deposit-model';

/** What a product's menu offers, in its order. */
export function availableActions(product: ProductBaseModel): ProductAction[] {
  // Kept apart from `common`, because a blocked card offers it without the rest.
  const visibility = product.IsShow ? ProductAction.hide : ProductAction.show;
  const common = [...transferActions(product), ProductAction.rename, visibility];

  if (product instanceof CardModel) {
    // `IsBlocked` is asked first again inside, so a card with both flags offers unblock, not
    // unlock.
    if (product.IsBlocked || product.BlockTmp) {
      return [product.IsBlocked ? ProductAction.unblock : ProductAction.unlock, visibility];
    }
    const { block, product_info, limit_card, notification } = ProductAction;
    return [...common, block, product_info, limit_card, notification];
  }
  if (product instanceof AccountModel) {
    const isCardAccount = product.Type === '7';
    return [...common, ProductAction.product_info, ...(isCardAccount ? [ProductAction.create_card] : [])];
  }
  if (product instanceof CreditModel) {
    return [...common, ProductAction.product_info];
  }
  if (product instanceof ProductDepositModel) {
    return [...common, ProductAction.close_contr, ProductAction.product_info, ProductAction.graph];
  }
  return [];
}

/** "Hide" and "show" take each other's place; without either the new one comes last. */
export function replaceVisibilityAction(
  actions: readonly ProductAction[],
  isShown: boolean,
): ProductAction[] {
  const { hide, show } = ProductAction;
  const place = actions.findIndex((action) => action === hide || action === show);
  // `toSpliced` gives a copy. Past the end there is nothing to delete, so the count of 1 merely
  // appends: [pay] with true becomes [pay, hide].
  return actions.toSpliced(place < 0 ? actions.length : place, 1, isShown ? hide : show);
}

function transferActions(product: ProductBaseModel): ProductAction[] {
  const { refill, payLoan, withdraw, pay } = ProductAction;
  const balance = product.Balance ?? 0;
  // Comes before the check of `IsActive`, so a credit offers payLoan even when it isn't active.
  if (product.IsCredit) {
    return [payLoan];
  }
  if (!product.IsActive) {
    return [];
  }
  if (product instanceof ProductDepositModel) {
    // Without a `LimitFactor` the limit is Infinity and withdraw is never offered. The comparison
    // is strict: a balance equal to the limit isn't enough.
    const canWithdraw = product.DepositIsRemove && balance > 0 && balance > (product.LimitFactor ?? Infinity);
    return [...(product.DepositIsMove ? [refill] : []), ...(canWithdraw ? [withdraw] : [])];
  }
  // A `CreditModel` gets here only if `IsCredit` is false, and then offers refill but not pay.
  return balance > 0 && !(product instanceof CreditModel) ? [refill, pay] : [refill];
}
