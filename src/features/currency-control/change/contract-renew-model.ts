import { DateUtils, ServerRecord } from '@/core/utilities';
import { DocumentDetailRow } from '@/documents';
import { applicationWith, attachmentsRow, textRow } from '../records/application-model';
import { date, ifSet, list, readFields, recordWith, text, writeFields } from '../records/record-fields';

/** A document that the changes rest on. */
export class ContractRenewGroundModel extends recordWith({
  Id: text('id'),
  DocumentType: text('documentType'),
  DocumentDate: date('documentDate'),
  Description: text('description'),
  DocNumber: text('docNumber'),
  DocNumberEmpty: text('docNumberEmpty'),
}) {}

/** One change, at its place in the bank's control statement. */
export class ContractRenewChangeModel extends recordWith({
  Id: text('id'),
  Section: text('section'),
  SectionItem: text('sectionItem'),
  SectionSubitem: text('sectionSubitem'),
  CurrentValue: text('currentValue'),
  NewValue: text('newValue'),
  DocInfo: text('docInfo'),
  RecId: text('recId'),
}) {}

/** The `DpType` of a credit agreement; that of a contract is "1". */
export const creditAgreementType = '0';

const own = {
  Id: text('id'),
  DpType: text('dpType'),
  DocsGroundReissue: ifSet(list('docsGroundReissue', ContractRenewGroundModel)),
};
const contractChanges = { DpInfoChanges: ifSet(list('dpContrInfoChanges', ContractRenewChangeModel)) };
const creditChanges = { DpInfoChanges: ifSet(list('dpCredInfoChanges', ContractRenewChangeModel)) };
const contract = {
  DpNum: text('dpNum'),
  DpDate: date('dpDate'),
  ContrNum: text('contrNum'),
  ContrDate: date('contrDate'),
};

/** Asks the bank to change what it has registered of a contract or a credit agreement. */
export class ContractRenewModel extends applicationWith({ ...own, ...contractChanges, ...contract }) {
  constructor() {
    super('dealpass_renew_181', 'Заявление на изменение контракта/кредитного договора');
  }

  override fromDto(record: object): void {
    super.fromDto(record);
    const [named] = new ServerRecord(record).list('dealpassNumbers');
    Object.assign(this, readFields(record, this.changes), readFields(named, contract));
    this.Title = `Заявление на изменение ${this.DpType === creditAgreementType ? 'кредитного договора' : 'контракта'}`;
  }

  override toDto(): Record<string, unknown> {
    return {
      ...writeFields(this, { ...own, ...this.changes }),
      dealpassNumbers: [writeFields(this, contract)],
    };
  }

  override createDetailsTable(): DocumentDetailRow[] {
    const rows = [
      textRow('Уникальный номер контракта', this.DpNum),
      textRow('Дата постановки контракта на учет', DateUtils.toIsoDate(this.DpDate)),
    ];
    return [...super.createDetailsTable(rows), attachmentsRow(this)];
  }

  private get changes() {
    return this.DpType === creditAgreementType ? creditChanges : contractChanges;
  }
}
