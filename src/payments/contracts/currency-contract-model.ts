import { CurrencyCodes, DateUtils, ServerModel, sortByProps } from '@/core/utilities';
import type { ContractPaymentModel } from './contract-payment-model';

/** How a field takes a contract's unique number. */
export const contractNumberMask = '99999999/9999/9999/9/9';

/** The 18 digits of a contract's unique number as people write them: 25040012/3354/0000/1/1. Other texts stay. */
export function maskContractNumber(number: string): string {
  return number.replace(/^(\d{8})(\d{4})(\d{4})(\d)(\d).*$/, '$1/$2/$3/$4/$5');
}

/** A foreign-trade contract or a credit agreement that is registered with the bank's currency control. */
export class CurrencyContractModel extends ServerModel {
  readonly Id = this.sent.text('id');
  readonly ClientId = this.sent.text('client_id');
  /** What its confirming documents know it by. */
  readonly ContractId = this.sent.text('contractId');
  /** The unique number that it got at its registration, and the day of that. */
  readonly DpNum = this.sent.text('dpnum');
  readonly DpNumWithMask = maskContractNumber(this.DpNum);
  readonly Dpdate = this.sent.date('dpdate');
  /** The number and the date that the parties gave it. */
  readonly ContrNum = this.sent.text('contrNum');
  readonly ContrDate = this.sent.date('contrDate');
  readonly OpenDateString = DateUtils.toShortDate(this.ContrDate);
  readonly ContractCloseDate = this.sent.date('contractCloseDate');
  readonly CloseDateString = DateUtils.toShortDate(this.ContractCloseDate);
  readonly IsOpened = !!this.ContractCloseDate && this.ContractCloseDate > new Date();
  readonly Description = this.sent.text('description');
  /** The non-resident. */
  readonly CorrName = this.sent.text('corrName');
  readonly CorrCountryCode = this.sent.text('corrCountryCode');
  /** The numeric code of `Currency`. */
  readonly ContractIso = this.sent.text('contractIso');
  readonly Currency = CurrencyCodes.BaseCode[this.ContractIso];
  readonly ContractAmount = this.sent.number('contractAmount');
  readonly CreditsAmount = this.sent.number('creditsAmount');
  readonly DebitsAmount = this.sent.number('debitsAmount');
  readonly DocsAmount = this.sent.number('docsAmount');
  /** Its payments, newest first; absent when the bank didn't tell them. */
  PaymentDealPass?: readonly ContractPaymentModel[];

  setPaymentDealPass(payments: readonly ContractPaymentModel[]): void {
    payments.forEach((payment) => (payment.CurrencyContract = this.Currency));
    this.PaymentDealPass = sortByProps(payments, [
      { prop: ({ DocDate }) => DocDate?.getTime(), direction: 'desc' },
    ]);
  }
}
