import { DateUtils } from '@/core/utilities';
import { DocumentDetailRow } from '@/documents';
import {
  applicationWith,
  attachmentsRow,
  bankMarkRows,
  bankMarks,
  textRow,
} from '../records/application-model';
import {
  Field,
  amount,
  date,
  flag,
  ifSet,
  list,
  recordWith,
  text,
  writeFields,
} from '../records/record-fields';

/** The bank takes the id as `id`, and gives it as `ownerId`. */
const ownerId: Field<string> = {
  ...text('id'),
  read: (sent) => sent.text('ownerId') || sent.text('id') || undefined,
};

/** One proof of a delivery. Amounts 1 and 3 are in its own currency, 2 and 4 in the contract's. */
export class ConfirmingDocumentLineModel extends recordWith({
  Id: ownerId,
  DocDate: ifSet(date('docDate')),
  AmountCurrency1: ifSet(amount('amountCurrency1')),
  AmountCurrency3: ifSet(amount('amountCurrency3')),
  AmountCurrency2: ifSet(amount('amountCurrency2')),
  AmountCurrency4: ifSet(amount('amountCurrency4')),
  CurrCode1: text('currCode1'),
  CurrCode2: ifSet(text('currCode2')),
  DocCode: text('docCode'),
  DocNumber: text('docNumber'),
  Num: text('num'),
  CorrectDocdate: ifSet(date('correctDocdate')),
  Fdelivery: ifSet(text('fdelivery')),
  ExpectDate: ifSet(date('expectDate')),
  CountryCode: text('countryCode'),
  Remark: text('remark'),
  Fcorrection: ifSet(flag('fcorrection')),
}) {
  override toDto(): Record<string, unknown> {
    return { docModule: 'qorsaul_curr', docType: 'conf_doc_181', ...super.toDto() };
  }
}

const fields = {
  Id: ownerId,
  Employee: text('employee'),
  Phone: text('phone'),
  PsNumber: text('psnumber'),
  DocNumber: text('docNumber'),
  UrgentRegistration: ifSet(flag('urgentRegistration')),
  AccIdUrgComiss: text('accIdUrgComiss'),
  ConfDocs: list('confDoc', ConfirmingDocumentLineModel),
  ...bankMarks,
};

/** Lists the documents that prove deliveries under a registered contract. */
export class ConfirmingDocumentsInfoModel extends applicationWith(fields) {
  constructor() {
    super('inq_conf_181', 'Справка о подтверждающих документах');
  }

  override toDto(): Record<string, unknown> {
    // A correction has the number of the line that it corrects; the others are numbered by their place.
    this.ConfDocs?.forEach((line, index) => (line.Num ||= `${index + 1}`));
    return { ...super.toDto(), ignoreWarnings: !!this.IgnoreWarnings, ...writeFields(this, fields) };
  }

  override createDetailsTable(): DocumentDetailRow[] {
    const rows = [
      textRow('Номер подтверждающего документа', this.DocNumber),
      textRow('Дата документа', DateUtils.toIsoDate(this.DocDate)),
      ...bankMarkRows(this),
    ];
    return [...super.createDetailsTable(rows), attachmentsRow(this)];
  }
}
