import type { ValidatorFn } from '@angular/forms';
import { toDigits, weightedSum } from './check-digits';
import { textRule } from './rule';

const weights10 = [2, 4, 10, 3, 5, 9, 4, 6, 8];
const weights11 = [7, ...weights10];
const weights12 = [3, ...weights11];

const innCheckSum = { innCheckSum: true };

/** The last digit of a company's INN fits the others. */
export function chekInn10(digits: readonly number[]): boolean {
  return innCheckDigit(digits, weights10) === digits[9];
}

/** The last two digits of a person's INN fit the others. */
export function chekInn12(digits: readonly number[]): boolean {
  return innCheckDigit(digits, weights11) === digits[10] && innCheckDigit(digits, weights12) === digits[11];
}

/** An INN, the code of a foreign organisation (5 characters), "0" or nothing. */
export function checkValidInn(text: string): boolean {
  switch (text.length) {
    case 12:
      return chekInn12(toDigits(text));
    case 10:
      return chekInn10(toDigits(text));
    case 1:
      return text === '0';
    default:
      return text.length === 5 || !text;
  }
}

export const innValidator: ValidatorFn = textRule(checkValidInn, innCheckSum);
export const innValidatorV3 = innValidator;

/** An INN; those of foreign organisations only when allowed. */
export function innValidatorV2(allowForeign = true): ValidatorFn {
  return textRule(
    (text) =>
      text !== '0' &&
      checkValidInn(text) &&
      (allowForeign || !(text.length === 5 || /^9909\d{6}$/.test(text))),
    innCheckSum,
  );
}

export function ogrnValidator(): ValidatorFn {
  return ({ value }) => {
    const message = ogrnError(String(value ?? ''));
    return message ? { ogrn: { message } } : null;
  };
}

function ogrnError(text: string): string | undefined {
  if (!text) {
    return 'Поле ОГРН не заполнено';
  }
  if (text.length !== 13 && text.length !== 15) {
    return 'ОГРН должен состоять из 13 или 15 цифр';
  }
  const rest = Number.parseInt(text.slice(0, -1), 10) % (text.length - 2);
  return String(rest % 10) === text.at(-1) ? undefined : 'Поле ОГРН некорректно';
}

function innCheckDigit(digits: readonly number[], weights: readonly number[]): number {
  return (weightedSum(digits, weights) % 11) % 10;
}
