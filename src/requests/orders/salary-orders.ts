import { DateUtils } from '@/core/utilities';
import type { DocumentDetailRow } from '@/documents';
import { accountRow, rublesRow, textRow } from './detail-rows';
import { Line, day, each, listOf, named, numberAsText, optional, text, withFields } from '@/documents/fields';
import { Order } from './order';

const offActions = ['create', 'update', 'print'];

export class SalaryPackageRequest extends withFields(Order, {
  ...each(numberAsText, 'ClientCount', 'WageFund'),
  ...each(text, 'AccId', 'PlanDates'),
  ...each(optional(text), 'ResponsibleEmployee', 'Phone', 'Email'),
  AccBranchId: named('accOfficeCode', text),
}) {
  readonly Currency = 'RUR';
  protected override readonly offActions = offActions;

  constructor() {
    super('salary_package_req', 'Заявка на подключение зарплатного проекта');
  }

  override toDto(): Record<string, unknown> {
    return { ...super.toDto(), docDate: DateUtils.toIsoDate(new Date()) };
  }

  override createDetailsTable(): DocumentDetailRow[] {
    return super.createDetailsTable([
      ...accountRow(this.AccId),
      ...textRow('Количество сотрудников', this.ClientCount),
      ...rublesRow('Фонд оплаты труда', this.WageFund),
      ...textRow('ФИО ответственного лица', this.ResponsibleEmployee),
    ]);
  }
}

/** Somebody who is to get a salary card. */
export class SalaryEmployee extends withFields(Line, {
  // Who
  ...each(text, 'Id', 'Surname', 'Name', 'PatronymicName', 'PersonnelNumber', 'BirthPlace', 'Sex', 'Salary'),
  ...each(optional(text), 'Snils', 'Inn'),
  BirthDate: day,
  HiringDate: optional(day),
  // The identity document
  ...each(text, 'Docname', 'Docser', 'Docorgancode'),
  DocumentNumber: named('docnum', text),
  DocumentDate: named('docdate', day),
  DocumentDepartment: named('docorgan', text),
  // The registered address
  ...each(text, 'RegAddrRegionCode', 'RegAddrRegion', 'RegAddrCityType', 'RegAddrCity', 'RegAddrRayon'),
  RegAddrHouse: text,
  ...each(optional(text), 'RegAddrStreet', 'RegAddrCase', 'RegAddrApartment', 'RegAddrZip'),
  // The actual address
  FactRegAddrZip: named('factAddrZip', optional(text)),
  FactRegAddrRegionCode: named('factAddrRegionCode', text),
  FactRegAddrCity: named('factAddrCity', text),
  FactRegAddrStreet: named('factAddrStreet', text),
  FactRegAddrHouse: named('factAddrHouse', text),
  FactRegAddrCase: named('factAddrCase', text),
  FactRegAddrApartment: named('factAddrApartment', text),
  // Contacts
  PhoneMobile: text,
  PhoneAction: named('phoneMobile2', optional(text)),
  ...each(optional(text), 'PhoneHome', 'Email'),
  // The card
  ...each(text, 'InternationalName', 'CardType'),
  SecretWord: optional(text),
  BranchId: named('bnkBranchCode', optional(text)),
}) {
  /** Empty without a surname. */
  get FullName(): string {
    const names = [this.Surname, this.Name, this.PatronymicName].map((name) => name?.trim());
    return names[0] ? names.filter(Boolean).join(' ') : '';
  }

  get AccCardInfo(): string | undefined {
    return this.CardType;
  }
}

export class EmployeeCardsRequest extends withFields(Order, {
  ...each(optional(text), 'SalaryContractId', 'RegistryType'),
  Lines: named('employees', listOf(SalaryEmployee)),
}) {
  // What the lists of the salary project ask of their documents
  readonly Currency = 'RUR';
  readonly State = 'create-employee';
  readonly PaymentType = this.Title;

  protected override readonly offActions = offActions;

  constructor() {
    super('salary_employee_card_req', 'Заявка на выпуск карт сотрудникам');
  }

  /** It moves no money. */
  getAmount(): undefined {
    return undefined;
  }

  /** Nothing can be done with it there. */
  getAvailableActions(): object {
    return {};
  }

  override createDetailsTable(): DocumentDetailRow[] {
    const rows = this.Lines?.flatMap(({ FullName, CardType }, index, all) =>
      textRow(
        all.length > 1 ? `Сотрудник ${index + 1}` : 'Сотрудник',
        CardType ? `${FullName} (${CardType})` : FullName,
      ),
    );
    return super.createDetailsTable(rows);
  }
}
