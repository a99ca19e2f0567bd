import { DocumentDetailRow } from '@/documents';
import { applicationWith, bankMarkRows, bankMarks, textRow } from '../records/application-model';
import { amount, date, flag, ifSet, list, recordWith, text, writeFields } from '../records/record-fields';

/** How an operation names its contract: by the unique number, or by the contract's own number and date. */
export const DealMode = { registered: '1', own: '2' } as const;

/** One payment, and the currency operation that it carries. */
export class DealOperationModel extends recordWith({
  Id: text('id'),
  DocNumber: text('docNumber'),
  Amount: amount('amount'),
  NumberLine: text('numberLine'),
  OperCode: text('operCode'),
  PayCurrCode: text('payCurrCode'),
  PayDirection: text('payDirection'),
  OperDate: ifSet(date('operDate')),
  TransDate: ifSet(date('transDate')),
  PsAmountCurr: amount('psAmountCurr'),
  PsCurrCode: text('psCurrCode'),
  DealMode: text('dealMode'),
  PsNumber: text('psNumber'),
  ResNumber: text('resNumber'),
  ResDate: text('resDate'),
  ExpectDate: ifSet(date('expectDate')),
  DateRefundPrepayment: ifSet(date('dateRefundPrepayment')),
  Remark: text('remark'),
  ContrDate: ifSet(date('contrDate')),
  ContrNumber: text('contrNumber'),
}) {}

const fields = {
  DocNumber: text('docNumber'),
  Employee: text('employee'),
  Phone: text('phone'),
  BankCountryCode: text('bankCountryCode'),
  CorrectFlag: flag('correctFlag'),
  CorrectNumber: text('correctNumber'),
  UrgentRegistration: flag('urgentRegistration'),
  AccIdUrgComiss: text('accIdUrgComiss'),
  AccId: text('accId'),
  AddInfo: text('addInfo'),
  NoteFromBank: text('noteFromBank'),
  DeclareDate: text('declareDate'),
  ValueDate: text('valueDate'),
  NoticeId: text('noticeId'),
  DealOperations: list('deal', DealOperationModel),
  ...bankMarks,
};

/** Tells the bank which of the company's payments carry which currency operations. */
export class CurrencyOperationInfoModel extends applicationWith(fields) {
  constructor() {
    super('inq_curr_181', 'Сведения о валютной операции');
  }

  override toDto(): Record<string, unknown> {
    const { docModule: _module, docType: _kind, ...common } = super.toDto();
    return { ...common, ...writeFields(this, fields), ignoreWarnings: !!this.IgnoreWarnings };
  }

  override createDetailsTable(): DocumentDetailRow[] {
    return super.createDetailsTable([
      textRow('ФИО исполнителя', this.Employee),
      ...bankMarkRows(this),
      textRow('Количество валютных операций', this.DealOperations?.length),
    ]);
  }
}
