import { type Bank, Refusal } from '../bank.ts';
import { Organizations } from '../companies/companies.ts';
import { Documents } from '../core/documents.ts';
import { isAccountOf, ownBank } from '../core/requisites.ts';
import { Serials } from '../core/serials.ts';
import type { Line } from './payroll-files.ts';

/** An entry of a company's salary list. */
export interface Employee {
  id: string;
  /** The surname, the name and the patronymic, in this order. */
  firstName: string;
  secondName: string;
  lastName?: string;
  userAccNumber?: string;
  userCardNumber?: string;
  deductionAmount?: number;
  code2Ndfl?: string;
  revenueTypeCode?: string;
  /** The day on which they left the company. */
  dismissedOn?: string;
}

export function checkContract(bank: Bank, companyId: string): void {
  if (!bank.get(Organizations).get(companyId)?.paymentContractNumber) {
    throw new Refusal('6001', 'Зарплатный проект не подключен');
  }
}

/** The bank pays salaries only to its own accounts, and to cards. */
export function canBePaid(account?: string, card?: string): boolean {
  return account ? isAccountOf(ownBank.bik, account) : /^\d{16}$/.test(card ?? '');
}

/** Whom the companies pay through the salary project. */
export class Employees {
  private readonly lists = new Map<string, Employee[]>();
  private readonly bank: Bank;

  constructor(bank: Bank) {
    this.bank = bank;
    bank.get(Documents).alsoDelete((companyId, id) => {
      const list = this.of(companyId);
      const place = list.findIndex((employee) => employee.id === id);
      return place >= 0 && list.splice(place, 1).length > 0;
    });
  }

  /** All who are or were on the company's list. */
  of(companyId: string): Employee[] {
    const list = this.lists.get(companyId) ?? [];
    this.lists.set(companyId, list);
    return list;
  }

  working(companyId: string): Employee[] {
    return this.of(companyId).filter(({ dismissedOn }) => !dismissedOn);
  }

  /** The company's employees as its personnel records have them. */
  records(companyId: string) {
    return this.of(companyId).map((employee, index) => ({
      id: employee.id,
      surname: employee.firstName,
      name: employee.secondName,
      patronymicName: employee.lastName,
      accNumber: employee.userAccNumber,
      cardNumber: employee.userCardNumber,
      personnelNumber: `${101 + index}`,
      projectCode: `P${companyId}`,
      status: employee.dismissedOn ? 'inactive' : 'active',
      termination_date: employee.dismissedOn,
    }));
  }

  /** Adds an employee, or puts this in the place of the one with its id. */
  save(companyId: string, fields: Omit<Employee, 'id'> & { id?: string }): Employee {
    this.check(companyId, fields);
    const list = this.of(companyId);
    const place = fields.id ? list.findIndex(({ id }) => id === `${fields.id}`) : list.length;
    if (place < 0) {
      throw new Refusal('6004', 'Сотрудник не найден');
    }
    if (!fields.id && this.has(companyId, fields)) {
      throw new Refusal('6005', 'Сотрудник с таким номером уже есть в списке');
    }
    list[place] = { ...fields, id: list[place]?.id ?? this.bank.get(Serials).id() };
    return list[place];
  }

  /** Takes in those of a file who aren't listed yet, or nobody when one of them is unsound. */
  import(companyId: string, lines: readonly Line[]): string {
    const people = lines.map(({ fullName, account, cardNumber }) => {
      const [firstName, secondName, ...rest] = fullName.split(/\s+/);
      return {
        firstName,
        secondName,
        lastName: rest.join(' '),
        userAccNumber: account,
        userCardNumber: cardNumber,
      };
    });
    people.forEach((person) => this.check(companyId, person));
    people.forEach((person) => this.has(companyId, person) || this.save(companyId, person));
    return this.bank.get(Serials).id();
  }

  private check(companyId: string, fields: Omit<Employee, 'id'>): void {
    checkContract(this.bank, companyId);
    if (!fields.firstName || !fields.secondName) {
      throw new Refusal('6002', 'Укажите фамилию и имя сотрудника');
    }
    if (!canBePaid(fields.userAccNumber, fields.userCardNumber)) {
      throw new Refusal('6003', 'Укажите счет в нашем банке или номер карты');
    }
  }

  private has(companyId: string, fields: Omit<Employee, 'id'>): boolean {
    const numberOf = ({ userAccNumber, userCardNumber }: typeof fields) => userAccNumber || userCardNumber;
    return this.working(companyId).some((other) => numberOf(other) === numberOf(fields));
  }
}
