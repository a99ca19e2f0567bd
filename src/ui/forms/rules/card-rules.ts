import type { ValidatorFn } from '@angular/forms';
import { toDigits } from './check-digits';
import { textRule } from './rule';

/** The shapes of card numbers, one for each group of issuers. */
const cardNumbers = [
  /^4(\d{12}|\d{15})$/,
  /^5[1-5]\d{14}$/,
  /^6(011|5\d\d)\d{12}$/,
  /^3[47]\d{13}$/,
  /^3(0[0-5]|[68]\d)\d{11}$/,
  /^(2131|1800)\d{11}$/,
  /^35\d{14}$/,
];

export const creditCardValidator: ValidatorFn = ({ value }) =>
  cardNumbers.some((pattern) => pattern.test(String(value ?? ''))) ? null : { invalidCreditCard: true };

/** The last digit of a card number fits the others. */
export const P2PcheckLuhn: ValidatorFn = textRule(
  (text) => {
    const digits = toDigits(text).reverse();
    return (
      digits.reduce((sum, digit, place) => sum + (place % 2 ? (digit * 2) % 9 || digit : digit), 0) % 10 === 0
    );
  },
  { P2PcheckLuhn: true },
);
