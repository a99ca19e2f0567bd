import { merge, startWith } from 'rxjs';
import { formatAmount } from '@/core/utilities';
import { PaymentFormSettings } from '@/documents';
import type { CreditModel } from '@/products';
import type { PaymentOrderFormBase } from './payment-order-form-base';

/** From now on the warning of too little money tells what an overdraft will pay, if the paying account has one. */
export function warnOfOverdraft(
  { account, amount }: PaymentOrderFormBase,
  overdrafts: readonly CreditModel[] = [],
): void {
  if (!overdrafts.length || !PaymentFormSettings.Instance.Form.PaymentByOverdraftError) {
    return;
  }
  const usual = amount.MaxAmountWarning;
  merge(account.ValueChanges, amount.ValueChanges)
    .pipe(startWith(undefined))
    .subscribe(() => {
      const number = account.CurrentValue?.Number;
      const hasOverdraft = overdrafts.some(({ RepaymentAccountNumber }) => RepaymentAccountNumber === number);
      const missing = formatAmount(amount.CurrentValue - (amount.MaxAmount ?? 0)).replaceAll(' ', '\u00a0');
      amount.setOptions({
        maxValueWarning: hasOverdraft
          ? `На расчётном счёте не хватает ${missing} руб. для проведения платежа. Эта сумма будет списана с Овердрафта.`
          : usual,
      });
    });
}
