import { DateUtils, ServerModel } from '@/core/utilities';

/** A company's contract for the salary project. */
export class SalaryContractModel extends ServerModel {
  readonly Id = this.sent.text('id');
  readonly ClientId = this.sent.text('clientId');
  readonly DocNumber = this.sent.text('docNumber');
  readonly DocDate = this.sent.date('docDate');
  readonly DocDateString = DateUtils.toShortDate(this.DocDate);
  readonly ProjectCode = this.sent.text('projectCode');
  readonly Fullname = this.sent.text('fullname');
  readonly Inn = this.sent.text('inn');
  readonly Kpp = this.sent.text('kpp');
  readonly Ogrn = this.sent.text('ogrn');
}
