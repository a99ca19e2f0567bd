/*
 * Describes a certificate of currency operations and the payments listed in it, for reading,
 * sending and display. One table of fields both builds the class and drives `toDto`, so a field
 * added there is also sent. The summary and the details table are computed from the same list of
 * operations, which may be absent.
 */
import { formatAmount } from '@/core/utilities';
import { DocumentDetailRow, OperationSummary } from '@/documents';
import { Line, day, listOf, named, number, optional, withFields, writeFields } from '@/documents/fields';
import { applicationWith, bankMarkRows, bankMarks, textRow } from '../records/application-model';
import { flag, text } from '../records/record-fields';

/** How an operation names its contract: by the unique number, or by the contract's own number and date. */
export const DealMode = { registered: '1', own: '2' } as const;

/** One payment, and the currency operation that it carries. */
export class DealOperationModel extends withFields(Line, {
  Id: text,
  DocNumber: text,
  Amount: number,
  NumberLine: text,
  OperCode: text,
  PayCurrCode: text,
  PayDirection: text,
  OperDate: optional(day),
  TransDate: optional(day),
  PsAmountCurr: number,
  PsCurrCode: text,
  DealMode: text,
  PsNumber: text,
  ResNumber: text,
  ResDate: text,
  ExpectDate: optional(day),
  DateRefundPrepayment: optional(day),
  Remark: text,
  ContrDate: optional(day),
  ContrNumber: text,
}) {}

/**
 * Used twice, by `applicationWith` for the class and by `writeFields` in `toDto`, so the two can't
 * drift apart.
 */
const fields = {
  DocNumber: text,
  Employee: text,
  Phone: text,
  BankCountryCode: text,
  CorrectFlag: flag,
  CorrectNumber: text,
  UrgentRegistration: flag,
  AccIdUrgComiss: text,
  AccId: text,
  AddInfo: text,
  NoteFromBank: text,
  DeclareDate: text,
  ValueDate: text,
  NoticeId: text,
  DealOperations: named('deal', listOf(DealOperationModel)),
  ...bankMarks,
};

/** Tells the bank which of the company's payments carry which currency operations. */
export class CurrencyOperationInfoModel extends applicationWith(fields) {
  constructor() {
    super('inq_curr_181', 'Сведения о валютной операции');
  }

  /**
   * Takes the base record without its `docModule` and `docType`, then lays this document's fields
   * over it, so on an equal key the later value wins. `ignoreWarnings` is sent as a plain boolean,
   * false when it was never set.
   */
  override toDto(): Record<string, unknown> {
    const { docModule: _module, docType: _kind, ...common } = super.toDto();
    return { ...common, ...writeFields(this, fields), ignoreWarnings: !!this.IgnoreWarnings };
  }

  /**
   * Joins the payments into one line, such as `№ 12: …, № 13: …`. Without a list the contents stay
   * undefined, while an empty list gives an empty string.
   */
  override createSummary(): OperationSummary {
    const operations = this.DealOperations?.map(
      ({ Amount, DocNumber }) => `№ ${DocNumber}: ${formatAmount(Amount)}`,
    );
    return { contents: operations?.join(', ') };
  }

  override createDetailsTable(): DocumentDetailRow[] {
    return super.createDetailsTable([
      textRow('ФИО исполнителя', this.Employee),
      ...bankMarkRows(this),
      textRow('Количество валютных операций', this.DealOperations?.length),
    ]);
  }
}
