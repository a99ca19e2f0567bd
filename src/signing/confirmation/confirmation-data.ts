import { asRecords } from '@/core/utilities';
import { CryptoTypeCode } from './crypto-type-code';
import { OtpSecurityModel, SecurityModel } from './security-model';

interface TokenData {
  id: string | number;
  serial: string;
}

/** How the bank describes the confirmation that it wants. Numbers may come as texts. */
export interface ConfirmationData {
  type?: string;
  tokens?: TokenData | TokenData[];
  attempts?: string | number;
  leftAttempts?: string | number;
  timeout?: string | number;
  text?: string;
  displayedFields?: object;
}

/** What the bank says to a code. */
export interface ConfirmationAnswer {
  /** "true" when the code was right. */
  success?: string;
  message?: string;
  leftAttempts?: string | number;
  blockingInfo?: object;
}

/** The kinds that need no code, or a code that the app has a form for. */
const supported = [
  CryptoTypeCode.NONE,
  CryptoTypeCode.NOTIFY,
  CryptoTypeCode.INPUT_CODE,
  CryptoTypeCode.KSK,
  CryptoTypeCode.OTP_TOKEN,
];

/** The model of the confirmation that the bank wants. Throws when the app can't give it. */
export function readConfirmation(data: ConfirmationData): SecurityModel {
  const type = supported.find((kind) => `${kind}` === data.type);
  if (!type) {
    throw new Error(`Unsupported kind of confirmation: ${data.type}`);
  }
  const tokens = asRecords(data.tokens).map(({ id, serial }) => ({ Id: `${id}`, Serial: serial }));
  const model = type === CryptoTypeCode.OTP_TOKEN ? new OtpSecurityModel(tokens) : new SecurityModel(type);
  return Object.assign(model, {
    AttemptsCount: toWhole(data.attempts),
    LeftAttempts: toWhole(data.leftAttempts),
    Timeout: toWhole(data.timeout),
    Message: data.text,
  });
}

/** Writes into the model what the bank said to its code. */
export function applyConfirmationAnswer(model: SecurityModel, answer: ConfirmationAnswer): void {
  model.Input = undefined;
  model.Success = `${answer.success}` === 'true';
  model[model.Success ? 'Message' : 'ErrorText'] = answer.message;
  model.LeftAttempts = toWhole(answer.leftAttempts);
  model.IsBlocked = !!answer.blockingInfo && Object.keys(answer.blockingInfo).length > 0;
}

function toWhole(value: string | number | undefined): number | undefined {
  const number = parseInt(`${value}`, 10);
  return Number.isNaN(number) ? undefined : number;
}
