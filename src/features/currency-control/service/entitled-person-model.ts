import { ServerModel } from '@/core/utilities';

/** Somebody who may speak for the company in matters of currency control. */
export class EntitledPersonModel extends ServerModel {
  readonly Id = this.sent.text('id');
  readonly Client_id = this.sent.text('client_id');
  readonly Fio = this.sent.text('fio');
  readonly FioLatin = this.sent.text('fioLatin');
  readonly Position = this.sent.text('position');
  readonly Responsibilities = this.sent.text('responsibilities');
  readonly Phone = this.sent.text('phone').replace(/[^+\d]/g, '');
  readonly Fax = this.sent.text('fax');

  /** The phone as a form holds it: digits only, with the country's 7 for the 8 that is dialled within Russia. */
  get PhoneDigits(): string {
    return this.Phone.replace(/^8(?=\d{10}$)/, '7').replace(/\D/g, '');
  }
}
