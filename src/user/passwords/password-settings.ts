import { asList, generateSalt, pluralForm, saltedHash } from '@/core/utilities';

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
  passwdHistoryData?: PasswordHash | PasswordHash[];
}

interface Rule {
  readonly isMet: boolean;
  readonly error: string;
  /** Its line in the list under the field; some rules have none. */
  readonly caption?: string;
}

const specialCharacters = /[!#$%^&*()_+\-=[\]{};':\\|,~.<>/?@"`]/;
const hashNames = ['md5', 'sha1', 'sha256', 'sha384', 'sha512', 'BssSHA1'];

/**
 * What the bank asks of a new password. Letters in both cases, a digit and a special character are always needed,
 * whatever the bank says.
 */
export class PasswordSettings {
  readonly PasswordMinLength: number;

  constructor(
    private readonly data: PasswordData,
    private readonly simplePasswords: readonly string[] = [],
  ) {
    this.PasswordMinLength = parseInt(`${data.passwordMinLength}`, 10) || 0;
  }

  /** What the password lacks, most important first. */
  getErrors(password: string): string[] {
    return this.check(password)
      .filter(({ isMet }) => !isMet)
      .map(({ error }) => error);
  }

  /** The list under the field. */
  getConditions(password: string): { message: string; passed: boolean }[] {
    return this.check(password).flatMap(({ caption, isMet }) =>
      caption ? [{ message: caption, passed: isMet }] : [],
    );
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
    return hash(password, this.data.systemHashPasswordAlg, this.data.systemPasswordSalt || generateSalt());
  }

  private check(password: string): Rule[] {
    const length = this.PasswordMinLength;
    const allowed = this.data.passwordAllowedSymbols;
    const forbidden = allowed ? [...password].filter((character) => !allowed.includes(character)) : [];
    return [
      {
        isMet: password.length >= length,
        error: `Пароль должен быть не короче ${length} ${pluralForm(length, ['символ', 'символа', 'символов'])}`,
        caption: length ? `не менее ${length} символов` : undefined,
      },
      {
        isMet: password !== password.toUpperCase() && password !== password.toLowerCase(),
        error: 'Пароль должен содержать символы в различном регистре',
        caption: 'строчные и прописные буквы латинского алфавита',
      },
      { isMet: /\d/.test(password), error: 'Пароль должен содержать цифры', caption: 'цифры' },
      {
        isMet: specialCharacters.test(password),
        error: 'Пароль должен содержать специальные символы',
      },
      {
        isMet: forbidden.length === 0,
        error: `Пароль содержит недопустимые символы ${forbidden.join(',')}`,
      },
      {
        isMet:
          this.data.usePasswordDifferentLanguage !== 'true' ||
          (/[а-яё]/i.test(password) && /[a-z]/i.test(password)),
        error: 'Пароль должен содержать символы латинского и кириллического алфавитов',
      },
    ];
  }
}

function hash(password: string, algorithm?: string, salt?: string): PasswordHash {
  const hashAlg = hashNames.find((name) => name === algorithm) ?? 'md5';
  return { hashAlg, hashedPassword: saltedHash(password, hashAlg, salt), salt };
}
