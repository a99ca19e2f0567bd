const keys = {
  UserName: 'username',
  Password: 'passwd',
  PassportSeries: 'docSer',
  PassportNumber: 'docNum',
  PhoneNumber: 'phone',
  PhoneSmsNumber: 'phoneSms',
  CardSecretWord: 'cardSecretWord',
  CardExpDate: 'cardExpDate',
  CaptchaAnswer: 'captchaAnswer',
  CaptchaEncodedAnswer: 'captchaEncodedAnswer',
  RegisterMode: 'mode',
  AccNumber: 'accNumber',
  CardNumber: 'cardNumber',
} as const;

/** What a client says to become a user, by a card or by an account. */
export class RegistrationDto {
  IsAgree?: boolean;
  UserName?: string;
  Password?: string;
  PassportSeries?: string;
  PassportNumber?: string;
  PhoneNumber?: string;
  PhoneSmsNumber?: string;
  CardSecretWord?: string;
  CardExpDate?: string;
  CaptchaAnswer?: string;
  CaptchaEncodedAnswer?: string;
  /** 0 by a card, 1 by an account. */
  RegisterMode?: number;
  AccNumber?: string;
  CardNumber?: string;

  /** Empty fields are left out; a refused consent is not. */
  toDto(): Record<string, unknown> {
    const filled = (Object.keys(keys) as (keyof typeof keys)[]).filter((field) => this[field]);
    return {
      ...(this.IsAgree !== undefined && { agreeRules: this.IsAgree }),
      ...Object.fromEntries(filled.map((field) => [keys[field], this[field]])),
    };
  }

  /** The credentials of the new user. */
  toDtoLogin() {
    return { login: this.UserName, password: this.Password, rememberMe: false };
  }
}
