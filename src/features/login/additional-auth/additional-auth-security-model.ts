import { CryptoTypeCode, SecurityModel } from '@/signing/confirmation';

/** The bank's challenge for a login that is signed with a token. */
export class AdditionalAuthSecurityModel extends SecurityModel {
  readonly Code?: string;
  readonly Data?: string;

  constructor({ code, data }: { code?: string; data?: string }) {
    super(CryptoTypeCode.AKTIV_RUTOKEN);
    this.Code = code;
    this.Data = data;
  }
}
