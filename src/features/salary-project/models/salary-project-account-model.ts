import { ServerModel } from '@/core/utilities';

/** Another company's salary account, through which a payroll can be paid. */
export class SalaryProjectAccountModel extends ServerModel {
  readonly AccNumber = this.sent.text('accNumber');
  readonly BankBik = this.sent.text('bankBik');
  readonly ClientId = this.sent.text('clientId');
  readonly CompanyName = this.sent.text('companyName');
  readonly Inn = this.sent.text('inn');
}
