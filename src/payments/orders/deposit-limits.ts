import { roundTo } from '@/core/utilities';
import type { ProductDepositModel } from '@/products';
import { AppValidators } from '@/ui/forms';
import type { AmountOptions } from '@/ui/forms';

/** How much more a deposit takes; nothing is said of one without a limit. */
export function depositRoom(deposit: ProductDepositModel): number | undefined {
  const { Balance = 0, MaxAmountAfterReplenishment: ceiling, PlanBalance } = deposit;
  return ceiling ? Math.max(roundTo(ceiling - (PlanBalance || Balance), 2), 0) : undefined;
}

/** The rules for an amount that is added to a deposit. With less room than its least amount, no amount is right. */
export function depositLimits(deposit: ProductDepositModel, room = depositRoom(deposit)): AmountOptions {
  const least = deposit.MinimumAmount ? [AppValidators.minNumber(deposit.MinimumAmount)] : [];
  if (room === undefined) {
    return { customValidators: least };
  }
  return {
    customValidators: [...least, AppValidators.maxNumber(room)],
    hint: `Максимальная сумма перевода ${room} ${deposit.Currency}`,
  };
}
