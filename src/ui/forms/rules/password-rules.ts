import type { ValidatorFn } from '@angular/forms';
import { textRule } from './rule';

export const passwordNonAlphanumericCharacters = '!@#$%^&*()_-+=[]{};:<>|./?"\'\\,`~';
export const passwordAllowedCharacters = `abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789${passwordNonAlphanumericCharacters}`;
export const passwordDefaultMinimumLength = 8;
export const passwordMaximumLength = 100;

/** Long enough, of allowed characters only, with a letter and a digit among them. */
export const passwordValidator: ValidatorFn = textRule(
  (text) =>
    text.length >= passwordDefaultMinimumLength &&
    text.length <= passwordMaximumLength &&
    [...text].every((character) => passwordAllowedCharacters.includes(character)) &&
    /[a-z]/i.test(text) &&
    /\d/.test(text),
  { invalidPasswordDefault: true },
);

/** Four digits; anything else that gets into the field is taken out. */
export const pinCodeValidator: ValidatorFn = (control) => {
  const text = String(control.value ?? '');
  const digits = text.replace(/\D/g, '');
  if (digits !== text) {
    control.setValue(digits);
  }
  return !text || digits.length === 4 ? null : { invalidPinCode: true };
};
