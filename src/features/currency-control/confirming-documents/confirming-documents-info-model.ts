import { DateUtils } from '@/core/utilities';
import { DocumentDetailRow, OperationSummary } from '@/documents';
import {
  Field,
  Line,
  day,
  listOf,
  named,
  number,
  optional,
  withFields,
  writeFields,
} from '@/documents/fields';
import {
  applicationWith,
  attachmentsRow,
  bankMarkRows,
  bankMarks,
  textRow,
} from '../records/application-model';
import { flag, text } from '../records/record-fields';

/** The bank takes the id as `id`, and gives it as `ownerId`. */
const ownerId: Field<string> = {
  ...text,
  read: (sent) => sent.text('ownerId') || sent.text('id') || undefined,
};

/** One proof of a delivery. Amounts 1 and 3 are in its own currency, 2 and 4 in the contract's. */
export class ConfirmingDocumentLineModel extends withFields(Line, {
  Id: ownerId,
  DocDate: optional(day),
  AmountCurrency1: optional(number),
  AmountCurrency3: optional(number),
  AmountCurrency2: optional(number),
  AmountCurrency4: optional(number),
  CurrCode1: text,
  CurrCode2: optional(text),
  DocCode: text,
  DocNumber: text,
  Num: text,
  CorrectDocdate: optional(day),
  Fdelivery: optional(text),
  ExpectDate: optional(day),
  CountryCode: text,
  Remark: text,
  Fcorrection: optional(flag),
}) {
  override toDto(): Record<string, unknown> {
    return { docModule: 'qorsaul_curr', docType: 'conf_doc_181', ...super.toDto() };
  }
}

const fields = {
  Id: ownerId,
  Employee: text,
  Phone: text,
  PsNumber: named('psnumber', text),
  DocNumber: text,
  UrgentRegistration: optional(flag),
  AccIdUrgComiss: text,
  ConfDocs: named('confDoc', listOf(ConfirmingDocumentLineModel)),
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

  override createSummary(): OperationSummary {
    return { contents: this.ConfDocs?.map(({ DocNumber }) => `№ ${DocNumber}`).join(', ') };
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
