import { type Bank, Refusal } from '../bank.ts';
import { dayOf, dottedDay, isoDay } from '../core/days.ts';
import { type Document, type DocumentKind, Documents } from '../core/documents.ts';
import type { Fields } from '../core/documents.ts';
import { Ledger } from '../core/ledger.ts';
import { accountNumber, isAccountOf, ownBank, taxNumber } from '../core/requisites.ts';
import { Serials } from '../core/serials.ts';
import { sumUp } from '../core/sums.ts';
import { Users } from '../core/users.ts';
import { type Account, Accounts } from '../products/accounts.ts';
import { canBePaid, checkContract } from './employees.ts';
import type { Line } from './payroll-files.ts';

/** Companies that let others pay salaries through their accounts. */
export const receivers = [
  ['ООО "Кадровый партнер"', '771234560', '9101'],
  ['АО "Сезонный персонал"', '772345671', '9102'],
].map(([companyName, inn, serial]) => ({
  companyName,
  inn: taxNumber(inn),
  clientId: serial,
  accNumber: accountNumber('40702', '810', serial),
  bankBik: ownBank.bik,
}));

/** What a payroll says of its receiver. A saved one keeps only what its last save said. */
const receiverKeys = [
  'receiverAccNumber',
  'receiverBankBik',
  'receiverBankName',
  'receiverBankCorrAccount',
  'thirdPersonCompany',
  'isSocialPayment',
  'socialPaymentName',
  'socialPaymentAccNumber',
  'socialPaymentBikBank',
];

export function linesOf(fields: Fields): Line[] {
  return [fields['payrollLines'] ?? []].flat() as Line[];
}

export function salaryAccountOf(bank: Bank, companyId: string): Account | undefined {
  return bank
    .get(Accounts)
    .accounts.find((account) => account.companyId === companyId && account.type === '1');
}

/** A payroll that is sent waits until its money is on the receiver's account, and is then paid out from there. */
export function payrollKind(bank: Bank): DocumentKind {
  const ledger = bank.get(Ledger);
  return {
    title: 'Зарплатная ведомость',
    recallable: true,
    draftActions: ['sign_and_send'],
    // The employees get nothing before the company has paid the sum.
    pendingActions: ['create_transfer'],
    check: (fields, companyId) => {
      checkContract(bank, companyId);
      const fault = findFault(fields);
      if (fault) {
        throw new Refusal('6020', fault);
      }
    },
    complete: (fields) => {
      // Every account with this bank's check digit is taken for one of its own.
      ledger.open(sourceOf(fields), 0, new Date());
      return {
        docModule: 'qorsaul_zp',
        ...Object.fromEntries(receiverKeys.map((key) => [key, fields[key]])),
        payrollLines: linesOf(fields).map((line) => (line.account ? { bic: ownBank.bik, ...line } : line)),
      };
    },
    sum: (payroll) => [totalOf(payroll), 'RUR'],
    waits: (payroll) => !findFault(payroll) && ledger.balance(sourceOf(payroll)) < totalOf(payroll),
    execute: (payroll) => findFault(payroll) ?? payOut(bank, payroll),
    print: (payroll) => ({
      title: `Зарплатная ведомость № ${payroll.docNumber}`,
      facts: [dottedDay(dayOf(payroll.docDate)), `Счет ${sourceOf(payroll)}`],
      head: ['Сотрудник', 'Счет или карта', 'Сумма'],
      rows: [
        ...linesOf(payroll).map((line) => [
          line.fullName,
          line.account ?? line.cardNumber ?? '',
          Number(line.amount ?? 0),
        ]),
        ['Итого', '', totalOf(payroll)],
      ],
    }),
  };
}

/** A draft for the company's own salary account. Its lines are checked when it is saved again, or carried out. */
export function createPayroll(
  bank: Bank,
  companyId: string,
  payrollLines: readonly Line[],
  at = new Date(),
): Document {
  const serials = bank.get(Serials);
  const account = salaryAccountOf(bank, companyId);
  return {
    id: serials.id(at),
    companyId,
    docModule: 'qorsaul_zp',
    docType: 'payroll',
    docNumber: serials.documentNumber(companyId, 'payroll'),
    docDate: isoDay(at),
    createStamp: at.toISOString(),
    status: 'new',
    signStatus: 0,
    payrollLines,
    ...(account && { receiverAccNumber: account.number, receiverBankBik: ownBank.bik }),
  };
}

/** Keeps the lines of a file as a draft. */
export function addPayroll(bank: Bank, companyId: string, lines: readonly Line[]): Document {
  checkContract(bank, companyId);
  const payroll = createPayroll(bank, companyId, lines);
  bank.get(Documents).addFirst([payroll]);
  return payroll;
}

function sourceOf(fields: Fields): string {
  return `${fields['receiverAccNumber'] ?? fields['socialPaymentAccNumber'] ?? ''}`;
}

function totalOf(fields: Fields): number {
  return sumUp(linesOf(fields));
}

function findFault(fields: Fields): string | undefined {
  const lines = linesOf(fields);
  const faulty = lines.findIndex(
    ({ fullName, account, cardNumber, amount }) =>
      !fullName || !canBePaid(account, cardNumber) || !(Number(amount) > 0),
  );
  if (lines.length === 0) {
    return 'В ведомости нет сотрудников';
  }
  if (faulty >= 0) {
    return `Строка ${faulty + 1}: нужны ФИО, сумма и счет в нашем банке или карта`;
  }
  if (fields['isSocialPayment'] && !(fields['socialPaymentName'] && fields['socialPaymentAccNumber'])) {
    return 'Укажите наименование выплаты и счет поступления';
  }
  return isAccountOf(ownBank.bik, sourceOf(fields)) ? undefined : 'Укажите зарплатный счет в нашем банке';
}

function payOut(bank: Bank, payroll: Document): undefined {
  const name = `${payroll['thirdPersonCompany'] ?? bank.get(Users).company(payroll.companyId)?.name}`;
  for (const { fullName, account, cardNumber, amount } of linesOf(payroll)) {
    bank.get(Ledger).transfer({
      payer: { account: sourceOf(payroll), name },
      payee: { account: account ?? cardNumber ?? '', name: fullName },
      amount: Number(amount),
      at: new Date(),
      purpose: `${payroll['socialPaymentName'] ?? 'Заработная плата'} по ведомости № ${payroll.docNumber}`,
      docNumber: payroll.docNumber,
      priority: '3',
    });
  }
}
