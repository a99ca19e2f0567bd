import type { AbstractControl, ValidatorFn } from '@angular/forms';
import type { Subscription } from 'rxjs';
import { checkAccountBikKey } from '../../rules/account-rules';
import type { BankRequisites } from '../../rules/account-rules';
import { revalidateWith } from '../../rules/rule';

/** A rule for one of the two fields, account and BIK; `init` tells it the other one. */
export interface AccountBikSide {
  readonly validator: ValidatorFn;
  init(other: AbstractControl, banks: readonly BankRequisites[]): void;
}

/** For the BIK: it is in the directory, as far as `exists` knows, and the account fits it. */
export function getValidatorBik(message?: string, exists = () => true): AccountBikSide {
  const side = sideOf('bik', message);
  return {
    ...side,
    validator: (control) => {
      const fault = side.validator(control);
      return exists() ? fault : { bikExist: { message } };
    },
  };
}

/** For the account: it fits the BIK. */
export function getValidatorAcc(message?: string): AccountBikSide {
  return sideOf('account', message);
}

function sideOf(own: 'account' | 'bik', message?: string): AccountBikSide {
  let other: AbstractControl | undefined;
  let banks: readonly BankRequisites[] = [];
  let following: Subscription | undefined;
  return {
    validator: (control) => {
      if (!other) {
        return null;
      }
      following ??= revalidateWith(control, other);
      const [account, bik] = (own === 'bik' ? [other, control] : [control, other]).map(({ value }) =>
        String(value ?? ''),
      );
      const kind = banks.find(({ Bik }) => Bik === bik)?.TypeCode;
      return checkAccountBikKey(account, bik, kind) ? null : { bikacc: { message } };
    },
    init: (control, list) => {
      following?.unsubscribe();
      [other, banks, following] = [control, list, undefined];
    },
  };
}
