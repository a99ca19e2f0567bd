import { DateUtils, ServerRecord } from '@/core/utilities';
import { DocumentDetailRow } from '@/documents';
import { Field, day, readFields, writeFields } from '@/documents/fields';
import { applicationWith, attachmentsRow, textRow } from '../records/application-model';
import { text } from '../records/record-fields';
import { GroundCodes, assignmentToResident } from './ground-codes';

/** The bank writes this day in any of its usual ways. */
const registrationDate: Field<Date> = {
  ...day,
  read: (sent) => DateUtils.parseDateOfFormats(sent.text('dpDate')) ?? undefined,
};

const own = { Id: text, GroundCode: text };
const contract = { DpNum: text, DpDate: registrationDate };
const resident = {
  ContragentFullname: text,
  ContragentOgrn: text,
  ContragentOgrnDate: day,
  ContragentInn: text,
  ContragentKpp: text,
  ContragentLawState: text,
  ContragentLawDistrict: text,
  ContragentLawCity: text,
  ContragentLawPlace: text,
  ContragentLawStreet: text,
  ContragentLawBuilding: text,
  ContragentLawBlock: text,
  ContragentLawOffice: text,
  ContragentConfirmDocNumber: text,
  ContragentConfirmDocDate: day,
};

/** Asks the bank to take a contract or a credit agreement off its register. */
export class ContractDeregistrationModel extends applicationWith({ ...own, ...contract, ...resident }) {
  constructor() {
    super('dealpass_close_181', 'Заявления о снятии с учета контракта/кредитного договора');
  }

  override fromDto(record: object): void {
    super.fromDto(record);
    const [named] = new ServerRecord(record).list('dealPassList');
    Object.assign(this, readFields(named, contract), readFields(this.namesResident ? record : {}, resident));
  }

  override toDto(): Record<string, unknown> {
    return {
      ...writeFields(this, { ...own, DocDate: day, ...(this.namesResident && resident) }),
      dealPassList: writeFields(this, contract),
    };
  }

  override createDetailsTable(): DocumentDetailRow[] {
    const [, ground = this.GroundCode] = GroundCodes.find(([code]) => code === this.GroundCode) ?? [];
    return [...super.createDetailsTable([textRow('Основание снятия с учета', ground)]), attachmentsRow(this)];
  }

  private get namesResident(): boolean {
    return this.GroundCode === assignmentToResident;
  }
}
