import { DateUtils, ServerRecord } from '@/core/utilities';
import { DocumentDetailRow } from '@/documents';
import { Line, day, listOf, named, readFields, withFields, writeFields } from '@/documents/fields';
import { applicationWith, attachmentsRow, textRow } from '../records/application-model';
import { text } from '../records/record-fields';

/** A document that the changes rest on. */
export class ContractRenewGroundModel extends withFields(Line, {
  Id: text,
  DocumentType: text,
  DocumentDate: day,
  Description: text,
  DocNumber: text,
  DocNumberEmpty: text,
}) {}

/** One change, at its place in the bank's control statement. */
export class ContractRenewChangeModel extends withFields(Line, {
  Id: text,
  Section: text,
  SectionItem: text,
  SectionSubitem: text,
  CurrentValue: text,
  NewValue: text,
  DocInfo: text,
  RecId: text,
}) {}

/** The `DpType` of a credit agreement; that of a contract is "1". */
export const creditAgreementType = '0';

const own = {
  Id: text,
  DpType: text,
  DocsGroundReissue: listOf(ContractRenewGroundModel),
};
const contractChanges = { DpInfoChanges: named('dpContrInfoChanges', listOf(ContractRenewChangeModel)) };
const creditChanges = { DpInfoChanges: named('dpCredInfoChanges', listOf(ContractRenewChangeModel)) };
const contract = {
  DpNum: text,
  DpDate: day,
  ContrNum: text,
  ContrDate: day,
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
