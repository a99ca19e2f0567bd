import { FormControl } from '@angular/forms';
import type { AbstractControl, ValidatorFn } from '@angular/forms';
import { PropertiesSettings } from '@/core/settings';
import { rule, textRule } from './rule';

/** An account as the rules see it. */
interface Account {
  Number?: string;
  BalanceWithoutLimit?: number;
  Cards?: readonly { CardNumber: string }[];
}

export function boolValidator(expected: boolean): ValidatorFn {
  return ({ value }) => (value === expected ? null : { boolError: true });
}

/** A consent has been given. */
export function checkForTrue(): ValidatorFn {
  return textRule((text) => text === 'true', { checkForTrue: true });
}

/** The chosen item's value matches. */
export function regexpSelectItem(pattern: string | RegExp): ValidatorFn {
  return rule<{ Value?: unknown }>(({ Value }) => !Value || String(Value).search(pattern) >= 0, {
    pattern: true,
  });
}

/** One of these values. The error stands under `key`, if there is one. */
export function checkAutocomplteItems(
  items: readonly unknown[],
  message = 'Значение не из списка',
  key?: string,
): ValidatorFn {
  return rule<unknown>((value) => items.includes(value), key ? { [key]: true } : { error: { message } });
}

/**
 * For a required choice from `options`: the only one there is gets chosen, and having none is an error at once. Works
 * when the property `enabledAllErrorsValidator` is set.
 */
export function selectOptions(name = '', options: readonly unknown[] = []): ValidatorFn {
  return (control) => {
    if (!PropertiesSettings.getProperties('enabledAllErrorsValidator') || !isRequired(control)) {
      return null;
    }
    // The control is changed only after its rules have run.
    if (options.length === 1 && control.value !== options[0]) {
      setTimeout(() => control.setValue(options[0]));
    }
    if (options.length) {
      return null;
    }
    setTimeout(() => control.markAsTouched());
    return { [`optionsvalidator_${name}`]: true };
  };
}

/** There is something to choose from. */
export function groundListEmptyValidator(list?: readonly unknown[] | null): ValidatorFn {
  return () => (list?.length ? null : { optionsvalidator_error: { message: 'Нет доступных значений' } });
}

export const statListEmptyValidator = groundListEmptyValidator;

/** Another field must have this one's value; both are checked when either changes. */
export function getControlCompareValidator(
  other: AbstractControl,
  compare: (other: unknown, own: unknown) => boolean = Object.is,
): ValidatorFn {
  let following = false;
  return (control) => {
    if (!following) {
      following = true;
      other.valueChanges.subscribe(() => control.updateValueAndValidity());
    }
    return compare(other.value, control.value) ? null : { equals: { message: 'Значения отличаются' } };
  };
}

/** Another account than the one that the card belongs to. */
export function checkAccId(number: string): ValidatorFn {
  return rule<Account>((account) => account.Number !== number, {
    accId: { message: 'Счет списания совпадает со счетом, к которому привязана введенная карта' },
  });
}

export function checkAccMinAmount(min: number): ValidatorFn {
  return rule<Account>(({ BalanceWithoutLimit = min }) => BalanceWithoutLimit >= min, {
    accMinAmount: { message: 'Недостаточно средств' },
  });
}

export function checkInitialInstalmentPossibleValuesAmount(amount: number): ValidatorFn {
  return rule<{ Value?: number }>(({ Value = 0 }) => Value <= amount, {
    minAmount: { message: 'Сумма вклада должна быть больше суммы неснижаемого остатка' },
  });
}

export function checkAccCorrAcc(debitAccount?: string): ValidatorFn {
  return rule((value) => !debitAccount || value !== debitAccount, { accCorrAcc: true });
}

/** A card of another account than the one that is debited. */
export function checkAccCorrCardAcc(debitNumber: string, accounts: readonly Account[]): ValidatorFn {
  const debited = accounts.find((account) => account.Number === debitNumber);
  return rule((value) => !debited?.Cards?.some((card) => card.CardNumber === value), {
    accCorrCardAcc: true,
  });
}

export function checkIsKbkFromAnotherCategory(isFromAnother: boolean): ValidatorFn {
  return () => (isFromAnother ? { kbkFromAnotherCategory: true } : null);
}

/** Whether the field's own rules refuse an empty value. */
function isRequired(control: AbstractControl): boolean {
  return !!control.validator?.(new FormControl(null))?.['required'];
}
