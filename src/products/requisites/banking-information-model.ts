import { ServerModel } from '@/core/utilities';

/** The bank that keeps a product, read from its `BankingInformation`. */
export class BankingInformationModel extends ServerModel {
  readonly Name = this.sent.text('name');
  readonly Bic = this.sent.text('bic');
  readonly CorrespondentAccount = this.sent.text('correspondentAccount');
  readonly Inn = this.sent.text('inn');
  readonly Kpp = this.sent.text('kpp');
  readonly Payee = this.sent.text('payee');
}
