import { DocumentDetailRow } from '@/documents';
import { applicationWith, textRow } from '../records/application-model';
import { Field, amount, date, flag, ifSet, text, writeFields } from '../records/record-fields';

function amountAsText(key: string): Field<number> {
  return { ...amount(key), write: (value) => value?.toString() };
}

const order = {
  DocNumber: text('docNumber'),
  Employee: ifSet(text('employee')),
  Phone: ifSet(text('phone')),
  TransAccId: text('transAccId'),
  DebitingDate: text('debitingDate'),
  TransAmountTotal: amountAsText('transAmountTotal'),
  AmountSellCurr: amountAsText('amountSellCurr'),
  RateType: text('rateType'),
  AmountSellPerc: text('amountSellPerc'),
  AmountSell: text('amountSell'),
  AmountSellOver: text('amountSellOver'),
  AmountCredit: ifSet(amountAsText('amountCredit')),
  AccCreditSelfBnk: flag('accCreditSelfBnk'),
  AccCreditId: text('accCreditId'),
  AccCredit: text('accCredit'),
  RecvCurrSwift: text('recvCurrSwift'),
  DpNum: text('dpNum'),
  DpDate: date('dpDate'),
  ContrNum: text('contrNum'),
  ContrDate: date('contrDate'),
  OperCode: text('operCode'),
  NoticeNumber: text('noticeNumber'),
  NoticeDate: date('noticeDate'),
  NoticeId: text('noticeId'),
  AddInfo: text('addInfo'),
  NotifyReceiverEnabled: flag('notifyReceiverEnabled'),
  NotifyReceiverPhone: text('notifyReceiverPhone'),
  NotifyReceiverEmail: text('notifyReceiverEmail'),
  NotifyAdditionalInfo: text('notifyAdditionalInfo'),
  NotifyPrintFormEnabled: flag('notifyPrintFormEnabled'),
  Urgenttype: text('urgenttype'),
};
const rublesHere = { RecvRurAccId: text('recvRurAccId') };
const rublesElsewhere = {
  TransferRurAnotherBank: flag('transferRurAnotherBank'),
  RecvRurAcc: text('recvRurAcc'),
  RecvRurBic: text('recvRurBic'),
};

export type SellAction = 'enroll' | 'sell' | 'part-sell-enroll';

/** Says what becomes of currency on the transit account: it is credited as it is, sold for rubles, or some of both. */
export class TransitOrderModel extends applicationWith({ ...order, ...rublesHere, ...rublesElsewhere }) {
  constructor() {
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

  override toDto(): Record<string, unknown> {
    return {
      ...super.toDto(),
      ...writeFields(this, { ...order, ...(this.TransferRurAnotherBank ? rublesElsewhere : rublesHere) }),
      ignoreWarnings: !!this.IgnoreWarnings,
    };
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
