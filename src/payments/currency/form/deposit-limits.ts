import { roundTo } from '@/core/utilities';
import type { ProductDepositModel } from '@/products';
import { AppValidators } from '@/ui/forms';
import type { AmountOptions } from '@/ui/forms';

/** How much may be added to a deposit. With less room than its least amount, no amount is right. */
export function depositLimits(deposit: ProductDepositModel): AmountOptions {
  const { Balance = 0, Currency, MaxAmountAfterReplenishment: ceiling, MinimumAmount, PlanBalance } = deposit;
  const least = MinimumAmount ? [AppValidators.minNumber(MinimumAmount)] : [];
  if (!ceiling) {
    return { customValidators: least };
  }
  const room = Math.max(roundTo(ceiling - (PlanBalance || Balance), 2), 0);
  return {
    customValidators: [...least, AppValidators.maxNumber(room)],
    hint: `Максимальная сумма перевода ${room} ${Currency}`,
  };
}
