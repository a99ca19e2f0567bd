/** What the bank compares before it sends a new password. */
export class RestoreRequisitesDto {
  Username?: string;
  /** Eleven digits from 7 on. */
  PhoneSms?: string;
  /** Names the company; without it the tax number does. */
  AccNumber?: string;
  Inn?: string;
  /** Some banks also want these; the app's own form has no fields for them. */
  SecretWord?: string;
  AgreeRules?: boolean;
  CaptchaAnswer?: string;
  CaptchaEncodedAnswer?: string;

  toDto(): object {
    return {
      username: this.Username,
      phoneSms: this.PhoneSms,
      secretWord: this.SecretWord,
      agreeRules: this.AgreeRules?.toString(),
      ...(this.CaptchaAnswer && {
        captchaAnswer: this.CaptchaAnswer,
        captchaEncodedAnswer: this.CaptchaEncodedAnswer,
      }),
      ...(this.AccNumber ? { accNumber: this.AccNumber } : { inn: this.Inn }),
    };
  }
}
