import type { ValidatorFn } from '@angular/forms';
import { textRule } from './rule';

/** An address anywhere in the text; with `letters` for those of the alphabet. */
function emailPattern(letters: string): RegExp {
  const local = `[${letters}\\d!#$%&'*+/=?^_\`{|}~-]+`;
  const label = `[${letters}\\d](?:[${letters}\\d-]*[${letters}\\d])?`;
  return new RegExp(`${local}(?:\\.${local})*@(?:${label}\\.)+${label}`, 'i');
}

const email = emailPattern('a-z');
const cyrillicEmail = emailPattern('a-zа-яё');

export function getEmailValidatorFunction(
  message = 'Проверьте правильность ввода Email',
  allowCyrillic = false,
): ValidatorFn {
  const pattern = allowCyrillic ? cyrillicEmail : email;
  return textRule((text) => pattern.test(text), { invalidEmailAddress: { message } });
}

export const emailValidator = getEmailValidatorFunction();
export const emailCyrillicValidator = getEmailValidatorFunction(undefined, true);

/** The text is one address and nothing else; `emailValidator` is content with a text that holds one. */
export const onlyEmailValidator = textRule((text) => email.exec(text)?.[0] === text, {
  invalidEmailAddress: true,
});

/** A login must not be an e-mail address. */
export function denyEmailLogin(allowCyrillic = false): ValidatorFn {
  const pattern = allowCyrillic ? cyrillicEmail : email;
  return textRule((text) => !pattern.test(text), { denyEmailLogin: true });
}

/**
 * A phone number of 11 digits, with or without a plus. `leading7`: begins with 7. `prefix`: begins with these digits,
 * which the message calls `prefixCaption`. `prependPrefix`: digits that the field leaves out of its value.
 */
export function validatePhone(
  leading7 = false,
  prefix = '',
  prependPrefix = '',
  prefixCaption = prefix,
): ValidatorFn {
  const start = prefix || (leading7 ? '7' : '');
  const caption = prefix ? `"${prefixCaption}"` : start;
  const message = `Телефон должен состоять из 11 цифр${start && ` и начинаться с ${caption}`}`;
  return textRule(
    (text) => {
      const number = (prependPrefix.replace(/\D/g, '') + text).replace(/^\+/, '');
      return /^\d{11}$/.test(number) && number.startsWith(start);
    },
    { phone: { message } },
  );
}

/** Marks a phone as the same as another one. */
export function getValidatorSamePhone(): ValidatorFn {
  return () => ({ phone: { message: 'Номера не могут совпадать' } });
}

export const VnIdpClientId = textRule((text) => /^[a-z\d]{1,50}$/i.test(text), {
  vnidpclient: { message: 'допустимо 0-50 латинских символов' },
});
