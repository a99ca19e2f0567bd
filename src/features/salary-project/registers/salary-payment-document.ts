import { DateUtils, ServerRecord, cleanDto, maskTail } from '@/core/utilities';
import { SalaryLineModelBase, getFullName } from '../models/salary-line-model-base';
import { SalaryRegisterModel } from '../models/salary-register-model';
import { createState } from './register-state-model';

const paymentTypes: Readonly<Partial<Record<string, string>>> = {
  '01': 'Зачисление заработной платы',
  '02': 'Зачисление пенсионных выплат',
  '03': 'Зачисление компенсационных выплат, командировочных выплат и иных авансовых выплат',
  '04': 'Зачисление стимулирующих выплат',
  '05': 'Зачисление стипендий',
  '10': 'Зачисление социальных выплат и выплат социального характера',
  '11': 'Зачисление заработной платы за счет средств бюджетов бюджетной системы Российской Федерации',
};

const whenSent = ['update', 'send', 'sign_and_send', 'delete'];
const barredActions: Readonly<Partial<Record<string, readonly string[]>>> = {
  new: [],
  for_send: whenSent,
  decline: [...whenSent, 'cancel'],
};

/** An employee in a register. The bank knows them by id, so names and numbers never go back to it. */
export class SalaryPaymentLine extends SalaryLineModelBase {
  PersonnelNumber: string;
  SalaryEmployeeId: string;

  constructor(record?: object) {
    super();
    const sent = new ServerRecord(record);
    this.Id = sent.text('id');
    this.FullName = getFullName(sent.text('surname'), sent.text('name'), sent.text('patronymicName'));
    this.Amount = sent.number('amount') ?? 0;
    this.AccNumber = sent.has('accNumber') ? maskTail(sent.text('accNumber')) : undefined;
    this.CardNumber = sent.text('cardNumber');
    this.PersonnelNumber = sent.text('personnelNumber');
    this.SalaryEmployeeId = sent.text('salaryEmployeeId');
  }

  toDto(): Record<string, unknown> {
    return cleanDto({
      id: this.Id || undefined,
      salaryEmployeeId: this.SalaryEmployeeId || undefined,
      amount: this.Amount ? `${this.Amount}` : undefined,
    });
  }
}

/** A register that the bank keeps of a payment to employees, or of their dismissal. */
export class SalaryPaymentDocument extends SalaryRegisterModel<SalaryPaymentLine> {
  PaymentCode?: string;
  RegistryType?: string;

  constructor() {
    super('qorsaul', 'salary_reg_trans_money');
  }

  get PaymentType(): string {
    return paymentTypes[this.PaymentCode ?? ''] ?? '';
  }

  setState(state: SalaryRegisterModel['State']): void {
    const { DocType, Title } = createState(state);
    Object.assign(this, { State: state, DocType, Title });
  }

  override fromDto(record: object): void {
    super.fromDto(record);
    const sent = new ServerRecord(record);
    this.Lines = sent.list('employees').map((line) => new SalaryPaymentLine(line));
    this.PaymentCode = sent.text('paymentCode') || undefined;
    this.RegistryType = sent.text('registryType') || undefined;
    this.Amount = sent.number('totalAmount');
    if (this.RegistryType) {
      this.setState(this.RegistryType === '3' ? 'dismissal' : 'salary');
    }
  }

  override toDto(): Record<string, unknown> {
    return cleanDto({
      ...super.toDto(),
      docDate: DateUtils.toIsoDate(new Date()),
      salaryContractId: this.SalaryContractId,
      registryType: this.RegistryType,
      paymentCode: this.State === 'salary' ? this.PaymentCode : undefined,
      employees: this.Lines.map((line) => line.toDto()),
    });
  }

  protected override getBarredActions(): readonly string[] | 'all' {
    return barredActions[this.Status?.Status ?? ''] ?? 'all';
  }
}
