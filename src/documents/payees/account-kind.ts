import { ContragentType } from './contragent-type';
import { PaymentFormSettings } from './payment-form-settings';

export function checkRussianAcc(account?: string): boolean {
  return matches(account, PaymentFormSettings.Instance.Form.RussianAccRegExp);
}

export function checkRussianBik(bik?: string): boolean {
  return matches(bik, PaymentFormSettings.Instance.Form.RussianBikRegExp);
}

/** What an account says about its owner: `BUDGET` for the treasury's, `UL` for others, `UNKNOWN` without a number. */
export function matchAccType(account?: string, bik?: string): ContragentType {
  if (!account) {
    return ContragentType.UNKNOWN;
  }
  return checkRussianAcc(account) && checkRussianBik(bik) ? ContragentType.BUDGET : ContragentType.UL;
}

function matches(value: string | undefined, patterns: readonly string[]): boolean {
  return !!value && patterns.some((pattern) => new RegExp(pattern).test(value));
}
