import { ServerModel, newGuid } from '@/core/utilities';
import type { AccountModel } from '@/products';
import { SmsInformApplicationModel } from './sms-inform-application-model';
import { convertSmsInformDirection, convertSmsInformFrequency } from './sms-inform-choices';

/** The SMS that the bank sends about an account now. */
export class SmsInformSubscriptionModel extends ServerModel {
  readonly Id = newGuid();
  readonly AccNumber = this.sent.text('accNumber');
  readonly Phone = this.sent.text('phone');
  readonly OperationType = convertSmsInformDirection(this.sent.text('operationType'));
  readonly InformType = convertSmsInformFrequency(this.sent.text('informType'));
  readonly Date = this.sent.date('date');

  /** The start of an application that changes it. The bank wants the account's id, which `accounts` tell. */
  toOrderRequisites(accounts: readonly AccountModel[]): SmsInformApplicationModel {
    const application = new SmsInformApplicationModel();
    application.AccId = accounts.find(({ Number }) => Number === this.AccNumber)?.Id;
    application.ComissionAccID = application.AccId;
    application.OldPhone = this.Phone;
    application.OldInformType = this.InformType;
    application.OldOperationType = this.OperationType;
    return application;
  }
}
