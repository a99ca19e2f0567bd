import { CurrencyCodes, DateUtils, ServerModel } from '@/core/utilities';

/** A customs declaration or another proof of delivery that the bank has registered under a contract. */
export class ConfirmingDocumentModel extends ServerModel {
  readonly Id = this.sent.text('id');
  readonly Client_id = this.sent.text('client_id');
  readonly ContractId = this.sent.text('contractId');
  readonly DpNum = this.sent.text('dpNum');
  readonly Unk = this.sent.text('unk');
  readonly DocCode = this.sent.text('docCode');
  readonly DocName = this.sent.text('docName');
  readonly DocNumber = this.sent.text('docNumber');
  readonly DocDate = this.sent.date('docDate');
  readonly DocDateString = DateUtils.toShortDate(this.DocDate);
  /** The numeric code of `Currency`. */
  readonly CurrIsoCode = this.sent.text('currIsoCode');
  readonly Currency = CurrencyCodes.BaseCode[this.CurrIsoCode];
  readonly Amount = this.sent.number('amount') ?? 0;
  readonly Amount2or3 = this.sent.number('amount2or3');
  readonly AvanDocAmount = this.sent.number('avanDocAmount');
  /** The code of its delivery sign. */
  readonly Fdelivery = this.sent.text('fdelivery');
  readonly CountryIsoCode = this.sent.text('countryIsoCode');
  readonly ExpectDate = this.sent.date('expectDate');
  readonly ExpectDateString = DateUtils.toShortDate(this.ExpectDate);
  readonly AcceptDate = this.sent.date('acceptDate');
  readonly AcceptDateString = DateUtils.toShortDate(this.AcceptDate);
  readonly MaxDate = this.sent.date('maxDate') ?? this.DocDate;
  readonly MaxDateString = DateUtils.toShortDate(this.sent.date('maxDate'));
}
