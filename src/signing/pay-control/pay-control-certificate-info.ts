import { DateUtils, ServerModel, pluralForm } from '@/core/utilities';

/** Days before its end from which the user is told how long a certificate lasts. */
const noticeDays = 46;

/** The user's PayControl certificate and the key that belongs to it. */
export class PayControlCertificateInfo extends ServerModel {
  readonly PayControlUserId = this.sent.text('payControlUserId');
  readonly SubjectName = this.sent.text('subjectName');
  readonly DeviceId = this.sent.text('deviceId');
  readonly SystemId = this.sent.text('systemId');
  readonly UserId = this.sent.text('userId');
  readonly PublicKey = this.sent.text('publicKey');
  readonly ValidFrom = this.sent.date('validFrom');
  readonly ValidTo = this.sent.date('validTo');
  /** DD.MM.YYYY */
  readonly FormatedExpirationDate = DateUtils.toShortDate(this.ValidTo);
  /** How long it still lasts, when that isn't long. */
  readonly DayStay = describeRest(this.ValidTo);
  readonly isValid = !this.ValidTo || DateUtils.dayDifference(this.ValidTo, new Date()) >= 0;
  /** The address of the picture with which another phone takes the key. */
  readonly QrCode = this.sent.has('qrCode') ? `data:image/gif;base64,${this.sent.text('qrCode')}` : '';
}

function describeRest(end: Date | undefined): string {
  const days = end ? DateUtils.dayDifference(end, new Date()) : noticeDays;
  if (days < 0) {
    return 'Срок действия сертификата истек';
  }
  if (days === 0) {
    return 'Истекает сегодня';
  }
  return days < noticeDays ? `Истекает через ${days} ${pluralForm(days, ['день', 'дня', 'дней'])}` : '';
}
