export type ConditionName =
  | 'RecomendedLength'
  | 'UseRegister'
  | 'MinLength'
  | 'UseDigits'
  | 'UseSpecChar'
  | 'ValidCharacters'
  | 'UseLanguage';

/** What the app asks of a new password beyond the bank's rules. `required` holds whatever the bank says. */
export interface PasswordOptions {
  /** How a new password is hashed when the bank names no way. */
  readonly passwordHashAlg?: string;
  /** The lines of the checklist; a condition without a text has none. */
  readonly condtionMessages?: Readonly<Partial<Record<ConditionName, string>>>;
  /** The conditions that are checked, in this order. */
  readonly OrderBy?: readonly string[];
  readonly specChar?: { readonly required?: boolean; readonly regExp?: RegExp | string };
  readonly register?: { readonly required?: boolean };
  readonly digits?: { readonly required?: boolean };
}
