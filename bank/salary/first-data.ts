/*
 * Gives company 1001 its salary project: an account, a list of employees, and payrolls and
 * registers from recent weeks. `openFirstProjects` must run before `firstDocuments`, because the
 * register rows are copied from the list that it fills. Both pick people by their place in
 * `staff`, so a change of order there changes whom the documents name.
 */
import type { Bank } from '../bank.ts';
import { daysAgo, isoDay } from '../core/days.ts';
import type { Document } from '../core/documents.ts';
import { Ledger } from '../core/ledger.ts';
import { accountNumber } from '../core/requisites.ts';
import { Serials } from '../core/serials.ts';
import { Accounts } from '../products/accounts.ts';
import { type Employee, Employees } from './employees.ts';
import { createPayroll, receivers } from './payrolls.ts';

const companyId = '1001';

/**
 * Serial 701 is padded to eleven digits and gets the check digit 8: 40817810800000000701.
 */
export const personalAccount = (serial: number) => accountNumber('40817', '810', `${serial}`);

/**
 * These entries go into the list directly, past the checks of `Employees.save`, so each needs a
 * valid account or a 16-digit card of its own. The one who was dismissed stands last, which keeps
 * places 0 to 4 for those still working.
 */
const staff: [string, Partial<Employee>][] = [
  [
    'Орлов Иван Петрович',
    { userAccNumber: personalAccount(701), code2Ndfl: '2000', revenueTypeCode: '1', deductionAmount: 1500 },
  ],
  ['Белова Мария Андреевна', { userAccNumber: personalAccount(702) }],
  ['Зайцев Олег Ильич', { userCardNumber: '2200701234567890' }],
  ['Ким Анна Викторовна', { userAccNumber: personalAccount(704) }],
  ['Соколова-Рей Дарья Олеговна', { userAccNumber: personalAccount(705) }],
  ['Громов Павел Сергеевич', { userAccNumber: personalAccount(706), dismissedOn: isoDay(daysAgo(45)) }],
];

/** One company has the salary project, with an account and a list of its own. */
export function openFirstProjects(bank: Bank): void {
  bank
    .get(Accounts)
    .open(companyId, 'Зарплатный счет', 0, { type: '1', number: accountNumber('30232', '810', '6118') });
  // Opened 90 days back, well before the oldest payroll, which is 20 days old.
  receivers.forEach(({ accNumber }) => bank.get(Ledger).open(accNumber, 0, daysAgo(90)));
  for (const [index, [fullName, more]] of staff.entries()) {
    // The surname comes first and goes into `firstName`. The split is at spaces, so a hyphenated
    // surname stays whole.
    const [firstName, secondName, lastName] = fullName.split(' ');
    // Each id is dated a day later than the one before, so the ids follow the order of the list.
    const id = bank.get(Serials).id(daysAgo(200 - index));
    bank
      .get(Employees)
      .of(companyId)
      .push({ id, firstName, secondName, lastName, ...more });
  }
}

export function firstDocuments(bank: Bank): Document[] {
  const payroll = (days: number, amounts: number[], state: Partial<Document> = {}): Document => {
    const lines = amounts.map((amount, index) => {
      // Amounts pair with people by place: three amounts pay the first three. There must be no
      // more amounts than staff.
      const [fullName, { userAccNumber, userCardNumber }] = staff[index];
      return {
        fullName,
        account: userAccNumber,
        cardNumber: userCardNumber,
        amount: `${amount}`,
        revenueTypeCode: '1',
      };
    });
    // `state` is laid over the new payroll, so a call without it keeps the status that
    // `createPayroll` sets.
    return { ...createPayroll(bank, companyId, lines, daysAgo(days)), ...state };
  };
  const people = bank.get(Employees).records(companyId);
  const register = (docType: string, fields: object): Document => ({
    id: bank.get(Serials).id(daysAgo(45)),
    companyId,
    docModule: 'qorsaul',
    docType,
    docNumber: bank.get(Serials).documentNumber(companyId, docType),
    docDate: isoDay(daysAgo(45)),
    createStamp: daysAgo(45).toISOString(),
    status: 'end',
    signStatus: 2,
    salaryContractId: `7${companyId}`,
    ...fields,
  });
  // In a register `id` is the number of the row, counted from 1, and the employee's own id moves
  // to `salaryEmployeeId`. Row 5, the dismissed employee, thus has the id "6".
  const row = (index: number, amount?: string) => ({
    ...people[index],
    id: `${index + 1}`,
    salaryEmployeeId: people[index].id,
    amount,
  });
  // The register's total must match its rows: 62000 and 54500 make 116500.
  return [
    payroll(20, [62_000, 54_500.5, 41_000, 48_000, 34_499.5], { status: 'end', signStatus: 2 }),
    payroll(9, [15_000, 12_000], {
      status: 'decline',
      signStatus: 2,
      declineInfo: 'Счет получателя в строке 2 заблокирован',
    }),
    payroll(2, [30_000, 27_000, 20_500]),
    register('salary_reg_trans_money', {
      registryType: '1',
      paymentCode: '01',
      totalAmount: '116500',
      employees: [row(0, '62000'), row(1, '54500')],
    }),
    register('salary_reg_dismissal', { registryType: 3, employees: row(5) }),
  ];
}
