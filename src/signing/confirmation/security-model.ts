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
  /** Seconds after which the bank sends another code; when the last one has ended if it doesn't say. */
  RepeatTimeout?: number;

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
  /** The bank wants the device brought in step with it. */
  Remote = false;

  constructor(public OtpTokens: readonly OtpToken[] = []) {
    super(CryptoTypeCode.OTP_TOKEN);
  }
}

/** A confirmation with the PayControl key in the user's phone. */
export class PayControlSecurityModel extends SecurityModel {
  /** What waits there for the user's word, as soon as the bank has sent it. */
  TransactionId?: string;
  /** The picture with which a phone without a connection confirms: a GIF in base64. */
  QrCode = '';

  constructor() {
    super(CryptoTypeCode.PAYCONTROL);
  }
}

/** A signature by a certificate on a token. */
export class CryptoSecurityModel extends SecurityModel {
  constructor(
    type: CryptoTypeCode,
    readonly CertificateId: string,
    readonly CertificateHexSerial: string,
    /** The token's serial. */
    public DeviceId: string,
  ) {
    super(type);
  }
}

/** The model for a way that takes no token; none for ways that the app doesn't have. */
export function createSecurityModel(type: CryptoTypeCode): SecurityModel | undefined {
  switch (type) {
    case CryptoTypeCode.OTP_TOKEN:
      return new OtpSecurityModel();
    case CryptoTypeCode.PAYCONTROL:
      return new PayControlSecurityModel();
    case CryptoTypeCode.NONE:
    case CryptoTypeCode.EMULATOR:
    case CryptoTypeCode.NOTIFY:
    case CryptoTypeCode.INPUT_CODE:
    case CryptoTypeCode.KSK:
      return new SecurityModel(type);
    default:
      return undefined;
  }
}
