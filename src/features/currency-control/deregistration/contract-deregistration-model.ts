import { DateUtils, ServerRecord } from '@/core/utilities';
import { DocumentDetailRow } from '@/documents';
import { applicationWith, attachmentsRow, textRow } from '../records/application-model';
import { Field, date, readFields, text, writeFields } from '../records/record-fields';
import { GroundCodes, assignmentToResident } from './ground-codes';

/** The bank writes this day in any of its usual ways. */
const registrationDate: Field<Date> = {
  ...date('dpDate'),
  read: (sent) => DateUtils.parseDateOfFormats(sent.text('dpDate')) ?? undefined,
};

const own = { Id: text('id'), GroundCode: text('groundCode') };
const contract = { DpNum: text('dpNum'), DpDate: registrationDate };
const resident = {
  ContragentFullname: text('contragentFullname'),
  ContragentOgrn: text('contragentOgrn'),
  ContragentOgrnDate: date('contragentOgrnDate'),
  ContragentInn: text('contragentInn'),
  ContragentKpp: text('contragentKpp'),
  ContragentLawState: text('contragentLawState'),
  ContragentLawDistrict: text('contragentLawDistrict'),
  ContragentLawCity: text('contragentLawCity'),
  ContragentLawPlace: text('contragentLawPlace'),
  ContragentLawStreet: text('contragentLawStreet'),
  ContragentLawBuilding: text('contragentLawBuilding'),
  ContragentLawBlock: text('contragentLawBlock'),
  ContragentLawOffice: text('contragentLawOffice'),
  ContragentConfirmDocNumber: text('contragentConfirmDocNumber'),
  ContragentConfirmDocDate: date('contragentConfirmDocDate'),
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
      ...writeFields(this, { ...own, DocDate: date('docDate'), ...(this.namesResident && resident) }),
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
