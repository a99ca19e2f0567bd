import type { AbstractControl, ValidatorFn } from '@angular/forms';
import type { Subscription } from 'rxjs';
import { asList } from '@/core/utilities';
import { toDigits, weightedSum } from './check-digits';
import { revalidateWith, textRule } from './rule';

/** A bank of the directory, as the rules see it. */
export interface BankRequisites {
  Bik: string;
  /** The kind of the bank, two characters. */
  TypeCode?: string;
}

const badKey = 'Ошибка контрольной суммы расчётного счёта и БИКа';

/** Kinds of banks whose accounts have no key, and those that take it from the middle of their BIK. */
const kindsWithoutKey = ['51', '52'];
const kindsWithMiddleKey = ['00', '10', '12', '15', '16', '40'];

/** Letters that may stand for the sixth digit of an account, 0 first; Latin and Cyrillic. */
const accountLetters = ['ABCEHKMPTX', 'АВСЕНКМРТХ'];

const keyWeights = Array.from({ length: 23 }, (_, place) => [7, 1, 3][place % 3]);

/** Whether the account may belong to the bank: its key digit fits the BIK. */
export function checkAccountBikKey(
  account?: string | null,
  bik?: string | null,
  kind?: string | null,
): boolean {
  if (!account || !bik || !kind || kindsWithoutKey.includes(kind)) {
    return true;
  }
  if (account.length !== 20 || bik.length !== 9) {
    return false;
  }
  const prefix = kindsWithMiddleKey.includes(kind) ? `0${bik.slice(4, 6)}` : bik.slice(6);
  const digits = toDigits(prefix + account);
  if (Number.isNaN(digits[8])) {
    const letter = account[5].toUpperCase();
    digits[8] = Math.max(...accountLetters.map((letters) => letters.indexOf(letter)));
    if (digits[8] < 0) {
      return false;
    }
  }
  return weightedSum(digits, keyWeights) % 10 === 0;
}

/** An account of one of these banks. */
export function getAccBikSumSimpleValidatorFunction(
  biks: string | readonly string[],
  kind: string,
  message = badKey,
): ValidatorFn {
  return ({ value }) =>
    asList(biks).some((bik) => checkAccountBikKey(value as string | null, bik, kind))
      ? null
      : { invalidBikacc: { message } };
}

export function checkBik(biks: readonly string[]): ValidatorFn {
  const message = biks.length ? 'БИК не найден' : 'Список банков не загрузился. Откройте страницу ещё раз.';
  return textRule((text) => text.length !== 9 || biks.includes(text), { bik: { message } });
}

interface Field {
  readonly Control: AbstractControl<string | null>;
}

/** Ties an account and a BIK: both fields take it as their option `accbik`, so each is checked when either changes. */
export class AccountBikPairValidator {
  private account?: AbstractControl<string | null>;
  private bik?: AbstractControl<string | null>;
  private banks: readonly BankRequisites[] = [];
  private following: Subscription[] = [];

  setControls(account: Field, bik: Field, banks: readonly BankRequisites[]): void {
    this.following.forEach((subscription) => subscription.unsubscribe());
    this.account = account.Control;
    this.bik = bik.Control;
    this.banks = banks;
    this.following = [revalidateWith(this.bik, this.account), revalidateWith(this.account, this.bik)];
  }

  /** Whether they fit; a field is only held against one that is right in itself. */
  check(): boolean {
    // Angular counts a field as valid while its own rules run.
    if (!this.account?.valid || !this.bik?.valid) {
      return true;
    }
    const bik = this.bik.value;
    return checkAccountBikKey(this.account.value, bik, this.banks.find(({ Bik }) => Bik === bik)?.TypeCode);
  }
}
