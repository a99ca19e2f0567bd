import { CurrencyCodes, DateUtils, ServerModel } from '@/core/utilities';

const typeTitles: Readonly<Record<string, string | undefined>> = {
  0: 'Аккредитив',
  1: 'Зачисление',
  2: 'Списание',
  7: 'Зачисление на счёт финансового агента',
  8: 'Зачисление на счёт третьего лица',
  9: 'Списание со счёта третьего лица',
};
const debitTypes = ['2', '9'];
const letterOfCredit = '0';

/** A payment that currency control has booked under a contract. The amounts of debits are negative. */
export class ContractPaymentModel extends ServerModel {
  readonly PaymentType = this.sent.text('paymentType');
  readonly TypeTitle = typeTitles[this.PaymentType];
  /** The numeric code of the payment's currency. */
  readonly OperationType = this.sent.text('operationType');
  readonly CurrencyPayment = CurrencyCodes.BaseCode[this.OperationType];
  readonly ContractRate = this.sent.text('contractRate');
  readonly DocNumber = this.sent.text('docNumber');
  readonly DocDate = this.sent.date('docDate');
  readonly DocDateString = DateUtils.toShortDate(this.DocDate);
  readonly OperationDate = this.DocDateString;
  readonly EstimateDate = this.sent.text('estimateDate');
  readonly PaymentAmount = this.readSigned('paymentAmount');
  readonly ContractAmount = this.readSigned('contractAmount');
  readonly ShowPlus = ![...debitTypes, letterOfCredit].includes(this.PaymentType);
  /** The currency of `ContractAmount`; the contract writes it. */
  CurrencyContract?: string;

  private readSigned(key: string): number {
    const amount = this.sent.number(key) ?? 0;
    return amount && debitTypes.includes(this.PaymentType) ? -amount : amount;
  }
}
