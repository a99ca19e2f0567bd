import type { ValidatorFn } from '@angular/forms';
import { asList } from '@/core/utilities';
import { AppValidators, TextOptions, accountMask } from '@/ui/forms';
import type { PayrollLineModel } from '../models/payroll-line-model';
import { SalaryProjectSettings } from '../salary-project-settings';

export const PayrollLineRules = {
  fullNameRegExp: /^[А-ЯЁа-яё\-\s]+$/,
  cardMask: '9999 9999 9999 9999',
  leastAmount: 0.01,
} as const;

const options = () => SalaryProjectSettings.Instance.BasicOptions;

/** The BIK of the bank that runs the salary project, as this account has it; nothing for an account elsewhere. */
export function findOwnBik(account?: string | null): string | undefined {
  const { BikForValidation, BankTypeCodeForValidation } = options();
  return asList(BikForValidation).find((bik) =>
    AppValidators.checkAccountBikKey(account, bik, BankTypeCodeForValidation),
  );
}

function isOwnAccount(account: string): boolean {
  return !options().BikForValidation?.length || !!findOwnBik(account);
}

/** A field for an account at this bank, or for one that `isKnown` vouches for. */
export function accountField(
  label: string,
  isKnown: (account: string) => boolean = () => false,
): TextOptions {
  const checkKey: ValidatorFn = (control) => {
    const account = `${control.value ?? ''}`;
    return account.length !== 20 || isKnown(account) || isOwnAccount(account)
      ? null
      : { invalidBikacc: { message: options().PayrollAccValidatorMessage } };
  };
  return {
    label,
    required: true,
    minLength: 20,
    inputMode: 'numeric',
    vnMask: accountMask,
    customValidators: [checkKey],
  };
}

/** What the line's form would object to in its name or number, without the cost of making that form. */
export function findPayeeFault({ FullName, AccNumber, CardNumber }: PayrollLineModel): string | undefined {
  const words = FullName.trim().split(' ');
  if (!PayrollLineRules.fullNameRegExp.test(FullName) || words.length < 2 || words.includes('')) {
    return 'ФИО: неверный формат';
  }
  if (AccNumber) {
    return /^\d{20}$/.test(AccNumber) && isOwnAccount(AccNumber)
      ? undefined
      : options().PayrollAccValidatorMessage;
  }
  return /^\d{16}$/.test(CardNumber ?? '') ? undefined : 'Укажите номер счета или карты';
}
