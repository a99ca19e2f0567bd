import type { ValidatorFn } from '@angular/forms';
import { isBlank, rule, textRule } from './rule';

const latin = /[a-z]/i;
const cyrillic = /[а-яё]/i;
const special = /[!#$%&'*+/=?^_`{}|~.,]/;

const badFormat = { text: { message: 'Неверный формат' } };

/** The text is as long as that. */
export function minMaxLength(minLength: number, maxLength: number): ValidatorFn {
  return minMaxLengthForPrefillControl(minLength, maxLength, () => 0);
}

/** The text is as long as that, together with the fixed part before it. */
export function minMaxLengthForPrefillControl(
  minLength: number,
  maxLength: number,
  prefillLength: () => number | undefined,
): ValidatorFn {
  return ({ value }) => {
    const length = String(value ?? '').length + (prefillLength() ?? 0);
    return length >= minLength && length <= maxLength
      ? null
      : { invalidMinMaxLength: { minLength, maxLength } };
  };
}

export function checkWithoutRu(message = 'Неверный формат'): ValidatorFn {
  return textRule((value) => !cyrillic.test(value), { text: { message } });
}

export function onlyRu(): ValidatorFn {
  return textRule((value) => !latin.test(value), badFormat);
}

export function onlyRuWidthoutDigits(): ValidatorFn {
  return textRule((value) => !latin.test(value) && !/\d/.test(value) && !special.test(value), badFormat);
}

/** Digits, and what people put between them: blanks, hyphens, brackets. */
export function onlyDigits(): ValidatorFn {
  return textRule((value) => !latin.test(value) && !cyrillic.test(value) && !special.test(value), badFormat);
}

export function disallowSpecialChars(): ValidatorFn {
  return textRule((value) => !special.test(value), badFormat);
}

/** The value, in lower case, has a part that matches. */
export function validRegExp(pattern: string, message: string): ValidatorFn {
  const regexp = new RegExp(pattern);
  return ({ value }) =>
    regexp.test(String(value ?? '').toLowerCase()) ? null : { validRegExp: { message } };
}

export function uniqueValue(
  taken?: readonly unknown[] | null,
  message = 'Значение должно быть уникальным',
): ValidatorFn {
  return rule<unknown>((value) => !taken?.includes(value), { text: { message } });
}

/** A full name: at least `words` words, with one blank between them. */
export function checkFio(words = 3): ValidatorFn {
  return textRule((value) => isName(value.trim().split(' '), words), {
    error: { message: 'Неверный формат' },
  });
}

/** A name as passports write it, typed or already taken apart. */
export function checkFioInternational(words = 2): ValidatorFn {
  return rule<string | readonly string[]>(
    (value) => isName(typeof value === 'string' ? value.trim().split(' ') : value, words),
    { error: { message: 'Неверный формат' } },
  );
}

function isName(parts: readonly string[], words: number): boolean {
  return parts.length >= words && parts.every(Boolean);
}

/** The number of a currency contract, with its slashes. */
export function validDpNum(): ValidatorFn {
  return ({ value }) =>
    String(value ?? '').length === 22 ? null : { error: { message: 'Неверный формат' } };
}

/** The value is the one expected; "", 0 and no value pass. */
export function getEqualsValidator(expected: unknown, message: string): ValidatorFn {
  return ({ value }) =>
    isBlank(value) || value === 0 || value === expected ? null : { equals: { message } };
}

/** The number that a document gets. */
export function checkDocNumber(): ValidatorFn {
  return ({ value }) => {
    const text = String(value ?? '');
    if (text === '0') {
      return { docNum: { message: 'Номер документа равен нулю.' } };
    }
    return text.endsWith('000')
      ? { docNum: { message: 'Номер документа не должен завершаться на 000.' } }
      : null;
  };
}
