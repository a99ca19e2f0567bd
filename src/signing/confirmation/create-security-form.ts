import { CryptoTypeCode } from './crypto-type-code';
import {
  OneTimeKeyForm,
  OtpTokenForm,
  PayControlCodeForm,
  SecurityFormBase,
  SmsCodeFormModel,
} from './security-forms';
import { OtpSecurityModel, PayControlSecurityModel, SecurityModel } from './security-model';

/** The form for the way in which the bank wants this step confirmed; none for ways that the app doesn't have. */
export function createSecurityForm(model: SecurityModel): SecurityFormBase | undefined {
  switch (model.Type) {
    case CryptoTypeCode.NOTIFY:
    case CryptoTypeCode.INPUT_CODE:
      return new SmsCodeFormModel(model);
    case CryptoTypeCode.KSK:
      return new OneTimeKeyForm(model);
    case CryptoTypeCode.OTP_TOKEN:
      return new OtpTokenForm(model as OtpSecurityModel);
    case CryptoTypeCode.PAYCONTROL:
      return new PayControlCodeForm(model as PayControlSecurityModel);
    default:
      return undefined;
  }
}
