import { AmountValue } from '@/core/utilities';
import { DocumentDetailRow } from '@/documents';
import type { OperationSummary } from '@/documents';
import { day, numberAsText, optional, writeFields } from '@/documents/fields';
import type { AccountModel } from '@/products';
import { applicationWith, textRow } from '../records/application-model';
import { flag, text } from '../records/record-fields';

const order = {
  DocNumber: text,
  Employee: optional(text),
  Phone: optional(text),
  TransAccId: text,
  DebitingDate: text,
  TransAmountTotal: numberAsText,
  AmountSellCurr: numberAsText,
  RateType: text,
  AmountSellPerc: text,
  AmountSell: text,
  AmountSellOver: text,
  AmountCredit: optional(numberAsText),
  AccCreditSelfBnk: flag,
  AccCreditId: text,
  AccCredit: text,
  RecvCurrSwift: text,
  DpNum: text,
  DpDate: day,
  ContrNum: text,
  ContrDate: day,
  OperCode: text,
  NoticeNumber: text,
  NoticeDate: day,
  NoticeId: text,
  AddInfo: text,
  NotifyReceiverEnabled: flag,
  NotifyReceiverPhone: text,
  NotifyReceiverEmail: text,
  NotifyAdditionalInfo: text,
  NotifyPrintFormEnabled: flag,
  Urgenttype: text,
};
const rublesHere = { RecvRurAccId: text };
const rublesElsewhere = {
  TransferRurAnotherBank: flag,
  RecvRurAcc: text,
  RecvRurBic: text,
};

export type SellAction = 'enroll' | 'sell' | 'part-sell-enroll';

/** Says what becomes of currency on the transit account: it is credited as it is, sold for rubles, or some of both. */
export class TransitOrderModel extends applicationWith({ ...order, ...rublesHere, ...rublesElsewhere }) {
  /** The currency of the receipt. The bank's record of an order has none, but names the account. */
  Currency?: string;

  constructor(private readonly accounts: readonly Pick<AccountModel, 'Id' | 'Currency'>[] = []) {
    super('doc_transit_pay_doc', 'Распоряжение на списание средств с транзитного счета');
  }

  /** The bank keeps only the amounts. A lone one that isn't the whole receipt was typed as a part, and stays one. */
  get SellAction(): SellAction {
    const { AmountSellCurr: sold, AmountCredit: credited, TransAmountTotal: total } = this;
    const isPart = sold && credited ? true : [sold, credited].some((part) => part && total && part !== total);
    if (isPart) {
      return 'part-sell-enroll';
    }
    return sold ? 'sell' : 'enroll';
  }

  override fromDto(record: object): void {
    super.fromDto(record);
    this.Currency = this.accounts.find(({ Id }) => Id === this.TransAccId)?.Currency;
  }

  override toDto(): Record<string, unknown> {
    return {
      ...super.toDto(),
      ...writeFields(this, { ...order, ...(this.TransferRurAnotherBank ? rublesElsewhere : rublesHere) }),
      ignoreWarnings: !!this.IgnoreWarnings,
    };
  }

  override createSummary(): OperationSummary {
    const amount = (this.AmountSellCurr ?? 0) + (this.AmountCredit ?? 0);
    return this.Currency && amount ? { amount: new AmountValue(-amount, this.Currency) } : {};
  }

  override createDetailsTable(): DocumentDetailRow[] {
    const accNumberById = this.AccCreditId ?? (this.AccCredit ? undefined : this.RecvRurAccId);
    return super.createDetailsTable([
      textRow('ФИО исполнителя', this.Employee),
      textRow('Сумма продажи', this.AmountSellCurr),
      textRow('Сумма зачисления', this.AmountCredit),
      accNumberById
        ? new DocumentDetailRow({ title: 'Счет  зачисления', loadExtraOptions: { accNumberById } })
        : textRow('Счет  зачисления', this.AccCredit),
    ]);
  }
}
