import { clientPath } from './api-paths';
import { flag, group, options, present, settings, text, truthy } from './options';

const smsCode = options({
  CodeLength: truthy(4),
  /** The code is sent as soon as it has its length. */
  CodeAutoSubmit: flag(),
  CodeFieldType: truthy('text'),
  CodeFieldMask: text('9999'),
  /** Seconds until the code expires. */
  CodeExpireTime: truthy(120),
  CodeErrorMessage: text('Неверный код.'),
});

/** The code that the bank sends by SMS. */
export class SmsOptions extends smsCode {
  override setOptions(given?: { codeFieldMask?: unknown } | null): void {
    super.setOptions(given);
    if (given && typeof given.codeFieldMask !== 'string') {
      super.setOptions({ codeFieldMask: '9'.repeat(this.CodeLength) });
    }
  }
}

/** The code that the PayControl key shows. */
export class PayControlCodeOptions extends options({
  CodeLength: truthy(6),
  CodeAutoSubmit: flag(),
  CodeFieldType: truthy('text'),
  CodeFieldMask: text('999999'),
  /** Seconds to wait for the confirmation. */
  CodeExpireTime: truthy(120),
}) {}

/** Hardware tokens and the certificates on them. */
export class CryptoLibOptions extends options({
  JacartaId: present(''),
  RutokenId: present(''),
  /** Days before its end from which a certificate may be renewed. */
  RegenCertDays: truthy(30),
  CheckClaimsForRegenCrypto: present(false),
  CheckClaimsForCreateCrypto: present(false),
}) {}

export class SecurityBasicOptions extends options({
  AutoLogoutAfterCompleteOperation: flag(),
  /** A renewal is signed with the old certificate. */
  SignRegeneratePKCS10: flag(),
}) {}

export class SecurityEndPoints extends options({
  GetCryptoServicesList: clientPath(truthy('crypto/certificate')),
  GetCryptoLibsLinks: clientPath(truthy('crypto/link')),
  PaycontrolDeclineTransaction: clientPath(truthy('crypto/certificate/paycontrol/decline_transaction')),
}) {}

export const SecuritySettings = settings('security', {
  Sms: group('sms', SmsOptions),
  EndPoints: group('endpoints', SecurityEndPoints),
  CryptoLib: group('cryptoLib', CryptoLibOptions),
  PayControl: group('paycontrol', PayControlCodeOptions),
  CryptoProvider: group('cryptoProvider', SecurityBasicOptions),
  /** The only certificate is chosen without a tap. */
  AutosubmitOneLibrary: flag(),
});
