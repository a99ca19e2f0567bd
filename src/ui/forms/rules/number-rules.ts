/*
 * Compares the number in a field with limits, after `toNumber` has converted the value. Some rules
 * let a value without a number pass and leave that to other rules, while the minimum amounts
 * compare whatever is there. Limits are fixed when a rule is made, except those read from a
 * field's model.
 */
import type { ValidatorFn } from '@angular/forms';
import { formatAmount, toNumber } from '@/core/utilities';
import { rule, textRule } from './rule';

/** A field with limits that may change while it is used. */
interface Limits {
  readonly Label: string;
  readonly minValue?: number;
  readonly maxValue?: number;
}

/** Holds a number between the limits of its field's model. */
export function limitValidators(model: Limits): ValidatorFn[] {
  const message = (relation: string, limit: number) =>
    `Значение поля "${model.Label}" должно быть ${relation} или равно ${formatAmount(limit)}`;
  return [
    ({ value }) => {
      // Read at each run, so a changed limit counts from the next validation on; the model itself
      // doesn't start one.
      const { minValue } = model;
      // Only undefined means no limit, so 0 is a real one.
      return minValue === undefined || !hasNumber(value) || toNumber(value) >= minValue
        ? null
        : { minValue: { message: message('больше', minValue) } };
    },
    ({ value }) => {
      const { maxValue } = model;
      return maxValue === undefined || !hasNumber(value) || toNumber(value) <= maxValue
        ? null
        : { maxValue: { message: message('меньше', maxValue) } };
    },
  ];
}

/** The text begins with a number. */
export const numberOnlyValidator: ValidatorFn = textRule((text) => hasNumber(text.replace(',', '')), {
  numberOnly: {},
});

export function minNumber(min: number): ValidatorFn {
  // 0 and NaN both pass: with a minimum of 5, 0 is accepted and 3 is refused.
  return rule((value) => !toNumber(value) || toNumber(value) >= min, { minNumber: { requiredLength: min } });
}

export function maxNumber(max: number): ValidatorFn {
  return rule((value) => !toNumber(value) || toNumber(value) <= max, { maxNumber: { requiredLength: max } });
}

export function minAmountCashOrder(min: number): ValidatorFn {
  const message = `Минимальная сумма заявки ${formatAmount(min)} руб., сумма меньше выдается без предварительной заявки.`;
  return ({ value }) => (toNumber(value) >= min ? null : { minAmount: { message } });
}

export function minAmountPay(min = 0, message = `Сумма списания должна быть больше ${min}`): ValidatorFn {
  // The limit itself is refused: with 0, an amount of 0 fails and 0.01 passes.
  return ({ value }) => (toNumber(value) > min ? null : { minAmount: { message } });
}

export function positiveNumberValidatior(): ValidatorFn {
  // Leading zeros are allowed, so 007 passes as 7; 0 and 1,5 fail.
  return textRule((text) => /^\d+$/.test(text) && Number(text) >= 1, {
    positive: { message: 'Значение должно быть положительным целым числом' },
  });
}

export function checkRatingQty(max: number): ValidatorFn {
  // The fraction is dropped first, so 10.9 still fits a maximum of 10.
  return rule((value) => Math.trunc(toNumber(value)) <= max, {
    text: { message: `Максимальное количество мешков/корешков ${max}` },
  });
}

function hasNumber(value: unknown): boolean {
  // Looks only at the beginning: "-5" and "12 шт" count as numbers, "abc" and an empty text don't.
  return typeof value === 'number' || /^\s*[+-]?\d/.test(String(value ?? ''));
}
