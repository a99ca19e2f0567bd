import { saltedHash } from '@/core/hashes';
import { asList, distinctValues, generateSalt, toNumber } from '@/core/utilities';
import { PasswordRules, StrengthCondition, createConditions } from './password-conditions';
import { PasswordOptions } from './password-options';
import { PasswordStrengthResult, measureStrength } from './password-strength';

/** How a password is hashed, and what came of it. */
export interface PasswordHash {
  hashAlg: string;
  hashedPassword: string;
  salt?: string;
}

/** The bank's rules as it sends them: switches are the texts "true" and "false". */
export interface PasswordData {
  hashPasswordAlg?: string;
  saltPassword?: string;
  systemHashPasswordAlg?: string;
  systemPasswordSalt?: string;
  passwordMinLength?: string | number;
  passwordAllowedSymbols?: string;
  usePasswordDifferentLanguage?: string;
  usePasswordDifferentRegister?: string;
  usePasswordDigits?: string;
  usePasswordSpecChar?: string;
  passwdHistoryData?: PasswordHash | PasswordHash[];
}

const hashNames = ['md5', 'sha1', 'sha256', 'sha384', 'sha512', 'BssSHA1'];

const defaultCaptions: PasswordOptions['condtionMessages'] = {
  UseDigits: 'хотя бы одну цифру',
  UseRegister: 'строчные и прописные буквы латинского алфавита',
  UseSpecChar: 'специальные символы',
};

/** What the bank and the app's options ask of a new password. */
export class PasswordSettings {
  readonly rules: PasswordRules;

  private readonly conditions: readonly StrengthCondition[];

  constructor(
    private readonly data: PasswordData,
    private readonly simplePasswords: readonly string[] = [],
    private readonly options: PasswordOptions = {},
  ) {
    this.rules = {
      PasswordMinLength: toNumber(data.passwordMinLength),
      PasswordAllowedSymbols: data.passwordAllowedSymbols ?? '',
      UsePasswordDifferentLanguage: data.usePasswordDifferentLanguage === 'true',
      UsePasswordDifferentRegister:
        data.usePasswordDifferentRegister === 'true' || !!options.register?.required,
      UsePasswordDigits: data.usePasswordDigits === 'true' || !!options.digits?.required,
      UsePasswordSpecChar: data.usePasswordSpecChar === 'true' || !!options.specChar?.required,
    };
    this.conditions = createConditions(this.rules, options);
  }

  /** For when there are no rules of the bank: four characters, and nothing else required. */
  static defaultConditionsSettings(options: PasswordOptions = {}): PasswordSettings {
    const specChar = { ...options.specChar, required: false };
    return new PasswordSettings({ passwordMinLength: 4 }, [], {
      ...options,
      specChar,
      register: {},
      digits: {},
    });
  }

  checkStrength(password: string): PasswordStrengthResult {
    return measureStrength(password, this.conditions);
  }

  /** Why the password isn't good enough, most important first; empty when it is. */
  getErrors(password: string): string[] {
    const { Valid, ErrorMessages } = this.checkStrength(password);
    return Valid || ErrorMessages.length
      ? distinctValues([...ErrorMessages])
      : ['Пароль недостаточно надежный. Следуйте рекомендациям по созданию пароля.'];
  }

  /** The checklist: the required conditions that have a text. */
  getConditions(password: string): { message: string; passed: boolean }[] {
    const captions = {
      ...(this.options.condtionMessages ?? defaultCaptions),
      RecomendedLength: `не менее ${this.rules.PasswordMinLength} символов`,
    };
    return this.checkStrength(password).Conditions.flatMap(({ name, passed, required }) => {
      const message = captions[name];
      return required && message ? [{ message, passed }] : [];
    });
  }

  /** The user had this password before. */
  isRepeated(password: string): boolean {
    return asList(this.data.passwdHistoryData).some(
      ({ hashAlg, hashedPassword, salt }) => hash(password, hashAlg, salt).hashedPassword === hashedPassword,
    );
  }

  /** Anybody would guess this password. */
  isSimple(password: string): boolean {
    return this.simplePasswords.includes(password);
  }

  hashOld(password: string): PasswordHash {
    return hash(password, this.data.hashPasswordAlg, this.data.saltPassword);
  }

  hashNew(password: string): PasswordHash {
    return hash(
      password,
      this.data.systemHashPasswordAlg || this.options.passwordHashAlg,
      this.data.systemPasswordSalt || generateSalt(),
    );
  }
}

function hash(password: string, algorithm?: string, salt?: string): PasswordHash {
  const hashAlg = hashNames.find((name) => name === algorithm) ?? 'md5';
  return { hashAlg, hashedPassword: saltedHash(password, hashAlg, salt), salt };
}
