import { ServerRecord } from '@/core/utilities';

export enum SmsInformationSchema {
  Full = 'FULL',
  Minimal = 'MINIMAL',
}

/** A phone that gets SMS about a card; without an entry of the bank, one that the user is adding. */
export class CardSmsContact {
  SmsInformPhone: string;
  /** The phone gets every SMS, not only the most needed. */
  IsEmpty: boolean;
  IsNew: boolean;
  IsLoad = false;
  SmsInformStatus?: string;
  SmsInformPhoneOld?: string;

  constructor(
    readonly AccId: string,
    private readonly entry?: object,
  ) {
    const sent = new ServerRecord(entry);
    this.SmsInformPhone = sent.text('smsInformationPhone');
    this.IsEmpty = !entry || sent.text('smsInformationSchema') === `${SmsInformationSchema.Full}`;
    this.IsNew = !entry;
  }

  toDto() {
    return {
      accId: this.AccId,
      smsInformPhone: this.SmsInformPhone,
      smsInformStatus: this.SmsInformStatus,
      agreeRules: true,
    };
  }

  /** The contact as the bank sent it, with these changes; without any, with this one's. */
  clone(changes: Partial<CardSmsContact> = this): CardSmsContact {
    return Object.assign(new CardSmsContact(this.AccId, this.entry), changes);
  }
}
