import { CryptoTypeCode } from './crypto-type-code';

/** One attempt to sign or confirm: what the bank asks, what the user entered, and what came of it. */
export class SecurityModel {
  /** The code that the user typed. */
  Input?: string;
  /** What the bank says to the user before the step. */
  Message?: string;
  /** Why the last try failed. */
  ErrorText?: string;
  Success = false;
  IsBlocked = false;
  AttemptsCount?: number;
  LeftAttempts?: number;
  /** Seconds that the code lives. */
  Timeout?: number;

  constructor(readonly Type: CryptoTypeCode) {}

  /** The user has to type or choose something. */
  get NeedUserInput(): boolean {
    return this.Type !== CryptoTypeCode.NONE && this.Type !== CryptoTypeCode.EMULATOR;
  }
}

/** A device that shows one-time passwords. */
export interface OtpToken {
  readonly Id: string;
  readonly Serial: string;
}

/** A confirmation by the password that one of the user's devices shows. */
export class OtpSecurityModel extends SecurityModel {
  SelectedToken?: OtpToken;

  constructor(readonly OtpTokens: readonly OtpToken[] = []) {
    super(CryptoTypeCode.OTP_TOKEN);
  }
}
