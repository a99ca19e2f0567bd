import { SecurityModel } from '@/signing/confirmation';

/** What the bank wants a PIN to be. */
export interface PinRules {
  readonly length: number;
  readonly hashAlgorithm: string;
  readonly salt: string;
}

/** A PIN on its way to the bank. */
export interface PinRegistration {
  readonly pin: string;
  readonly rules: PinRules;
  /** The bank's name for this registration. */
  readonly docId: string;
  /** How the bank wants it confirmed. */
  readonly confirmation: SecurityModel;
}
