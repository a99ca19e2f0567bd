import { DateUtils, ServerModel } from '@/core/utilities';
import {
  CryptoSecurityModel,
  CryptoTypeCode,
  SecurityTypeCaption,
  createSecurityModel,
  isDeviceType,
} from '@/signing/ways';
import type { SecurityModel } from '@/signing/ways';
import type { CryptoLibrary } from './crypto-library';

/** One of the user's ways to sign. */
export class CryptoCertificate extends ServerModel {
  readonly Id = this.sent.text('id');
  readonly LibId = this.sent.text('libId');
  readonly CryptoTypeCode =
    CryptoTypeCode[this.sent.text('cryptoTypeCode') as CryptoTypeCode] ?? CryptoTypeCode.NONE;
  readonly SubjectName = this.sent.text('subjectName');
  readonly IssuerName = this.sent.text('issuerName');
  readonly Serial = this.sent.text('serial');
  readonly HexSerial = this.sent.text('hexSerial');
  readonly Status = this.sent.text('status');
  readonly ValidFrom = this.sent.date('validFrom');
  readonly ValidTo = this.sent.date('validTo');
  /** DD.MM.YYYY */
  readonly ValidToString = DateUtils.toShortDate(this.ValidTo);
  /** Its key lies on a token. */
  readonly IsCrypto = isDeviceType(this.CryptoTypeCode);
  /** The serial of that token. */
  readonly DeviceId = this.sent.text('deviceId');

  /** A new attempt to sign with it; none for ways that the app doesn't have. */
  toSecurityModel(): SecurityModel | undefined {
    return this.IsCrypto
      ? new CryptoSecurityModel(this.CryptoTypeCode, this.Id, this.HexSerial, this.DeviceId)
      : createSecurityModel(this.CryptoTypeCode);
  }
}

/** How a certificate signs: "SMS-подпись". Its library, if that is known, says it better than the certificate itself. */
export function nameSigningWay(certificate: CryptoCertificate, libraries: readonly CryptoLibrary[]): string {
  const library = libraries.find(({ LibId }) => LibId === certificate.LibId);
  return SecurityTypeCaption[library?.Type ?? certificate.CryptoTypeCode];
}

/** A signature that a document bears. */
export class DocumentSignature extends ServerModel {
  readonly SignId = this.sent.text('id');
  readonly SubjectName = this.sent.text('subjectName');
  /** The serial number of the certificate that signed. */
  readonly Serial = this.sent.text('certSerial');
  readonly HexSerial = this.sent.text('certHexSerial');
  /** DD.MM.YYYY */
  readonly CreateStamp = DateUtils.toShortDate(this.sent.date('createStamp'));

  isMadeWith({ HexSerial }: CryptoCertificate): boolean {
    return !!HexSerial && HexSerial === this.HexSerial;
  }
}
