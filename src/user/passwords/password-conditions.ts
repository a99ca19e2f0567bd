import { pluralForm } from '@/core/utilities';
import { ConditionName, PasswordOptions } from './password-options';

/** What a new password is measured by, from the bank and the app together. */
export interface PasswordRules {
  readonly PasswordMinLength: number;
  /** Every character that a password may hold; empty when any may. */
  readonly PasswordAllowedSymbols: string;
  readonly UsePasswordDifferentLanguage: boolean;
  readonly UsePasswordDifferentRegister: boolean;
  readonly UsePasswordDigits: boolean;
  readonly UsePasswordSpecChar: boolean;
}

export interface StrengthCondition {
  readonly Name: ConditionName;
  /** What the password lacks; empty when it meets the condition. */
  readonly Condition: (password: string) => string;
  /** What meeting it adds to the password's strength. */
  readonly Score: number;
  readonly Required: boolean;
}

const specialCharacters = /[!#$%^&*()_+\-=[\]{};':\\|,~.<>/?@"`]/;
const recommendedLength = 6;

/** The conditions in the order of the options; names that aren't known are skipped. */
export function createConditions(rules: PasswordRules, options: PasswordOptions): StrengthCondition[] {
  const { PasswordMinLength: length, PasswordAllowedSymbols: allowed } = rules;
  const special = options.specChar?.regExp ?? specialCharacters;
  const all = [
    scored('RecomendedLength', length > 0, (password) => minLength(password, length || recommendedLength)),
    scored('UseRegister', rules.UsePasswordDifferentRegister, hasRegister),
    compulsory('MinLength', (password) => minLength(password, length)),
    scored('UseDigits', rules.UsePasswordDigits, hasDigits),
    scored('UseSpecChar', rules.UsePasswordSpecChar, (password) => hasSpecChar(password, special)),
    compulsory('ValidCharacters', (password) => validChars(password, allowed)),
    scored('UseLanguage', rules.UsePasswordDifferentLanguage, hasLanguage),
  ];
  return options.OrderBy?.flatMap((name) => all.filter(({ Name }) => Name === name)) ?? all;
}

function scored(Name: ConditionName, Required: boolean, Condition: StrengthCondition['Condition']) {
  return { Name, Condition, Required, Score: 1 };
}

function compulsory(Name: ConditionName, Condition: StrengthCondition['Condition']) {
  return { Name, Condition, Required: true, Score: 0 };
}

function minLength(password: string, length: number): string {
  return password.length >= length
    ? ''
    : `Пароль должен быть не короче ${length} ${pluralForm(length, ['символ', 'символа', 'символов'])}`;
}

function hasRegister(password: string): string {
  return password !== password.toUpperCase() && password !== password.toLowerCase()
    ? ''
    : 'Пароль должен содержать символы в различном регистре';
}

function hasDigits(password: string): string {
  return /\d/.test(password) ? '' : 'Пароль должен содержать цифры';
}

function hasSpecChar(password: string, pattern: RegExp | string): string {
  return password.search(pattern) >= 0 ? '' : 'Пароль должен содержать специальные символы';
}

function validChars(password: string, allowed: string): string {
  const forbidden = allowed ? [...password].filter((character) => !allowed.includes(character)) : [];
  return forbidden.length ? `Пароль содержит недопустимые символы ${forbidden.join(',')}` : '';
}

function hasLanguage(password: string): string {
  return /[а-яё]/i.test(password) && /[a-z]/i.test(password)
    ? ''
    : 'Пароль должен содержать символы латинского и кириллического алфавитов';
}
