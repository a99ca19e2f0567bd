/*
 * Works out what a company owes and can still borrow, and books new loans. A contract leads either
 * to a credit line, whose free limit is its sum less the debts of its tranches, or to a credit
 * with a limit of its own. Lend asks objectionToLend first, then opens a tranche or draws on the
 * credit, and last moves the money in the ledger.
 */
import type { Bank } from '../bank.ts';
import { counterparties } from '../core/counterparties.ts';
import { Ledger } from '../core/ledger.ts';
import type { Party } from '../core/ledger.ts';
import { accountNumber } from '../core/requisites.ts';
import { Serials } from '../core/serials.ts';
import { Accounts } from './accounts.ts';
import type { Credit, CreditLine } from './accounts.ts';
import { paysOf, toKopecks } from './loans.ts';

/** What the company still owes on a credit. */
export function debtOf({ loan, drawn = 0, repaidEarly = 0 }: Credit): number {
  // The pays run from earliest to latest, so the last paid one holds the present debt; before the
  // first payment it is the whole loan.
  const rest = loan ? (paysOf(loan).findLast(({ isPaid }) => isPaid)?.rest ?? loan.amount) : 0;
  return toKopecks(rest + drawn - repaidEarly);
}

/** What can still be drawn from a line. */
export function freeLimit({ credits }: Accounts, line: CreditLine): number {
  const tranches = credits.filter((credit) => credit.line === line.contract);
  return toKopecks(tranches.reduce((free, tranche) => free - debtOf(tranche), line.sum));
}

/** Says why the company can't borrow so much under a contract, if it can't. */
export function objectionToLend(
  bank: Bank,
  companyId: string,
  contract: string,
  amount: number,
): string | undefined {
  const source = findSource(bank, companyId, contract);
  if (!source) {
    return 'Кредитный договор не найден';
  }
  // Only a line has a sum, which tells the two apart. A credit without a limit lends nothing.
  const free = 'sum' in source ? freeLimit(bank.get(Accounts), source) : (source.limit ?? 0);
  return amount > free ? 'Недостаточно свободного лимита по кредитному договору' : undefined;
}

/** Books borrowed money onto the company's account and lowers the limit, or says why it doesn't. */
export function lend(
  bank: Bank,
  companyId: string,
  contract: string,
  amount: number,
  payee: Party,
): string | undefined {
  const objection = objectionToLend(bank, companyId, contract, amount);
  if (objection) {
    return objection;
  }
  const source = findSource(bank, companyId, contract)!;
  // Comes before the transfer, which needs the credit's number as payer. Drawing 20,000 from a
  // limit of 300,000 leaves 280,000 and raises drawn by 20,000.
  const credit = 'sum' in source ? openTranche(bank, source, amount) : draw(source, amount);
  bank.get(Ledger).transfer({
    amount,
    at: new Date(),
    payer: { ...counterparties.bank, account: credit.number },
    payee,
    purpose: `Предоставление кредита по договору ${source.contract}. НДС не облагается`,
    docNumber: bank.get(Serials).orderNumber(counterparties.bank),
  });
  return undefined;
}

function findSource(bank: Bank, companyId: string, contract: string): Credit | CreditLine | undefined {
  const { credits, lines } = bank.get(Accounts);
  return [...lines, ...credits].find(
    (source) => source.companyId === companyId && [source.contract, source.id].includes(contract),
  );
}

function draw(credit: Credit, amount: number): Credit {
  credit.limit = toKopecks((credit.limit ?? 0) - amount);
  credit.drawn = toKopecks((credit.drawn ?? 0) + amount);
  return credit;
}

function openTranche(bank: Bank, line: CreditLine, amount: number): Credit {
  const { credits } = bank.get(Accounts);
  const count = credits.filter((credit) => credit.line === line.contract).length + 1;
  const id = bank.get(Serials).id();
  // freeLimit counts tranches by the line's contract kept here. The due day stops at 28, so that
  // it exists in every month: a tranche opened on the 31st is due on the 28th.
  const tranche: Credit = {
    id,
    companyId: line.companyId,
    number: accountNumber('45207', '810', id),
    info: `Транш ${count}`,
    currency: line.currency,
    status: 'new',
    productCode: '30172',
    contract: `${line.contract}-${count}`,
    line: line.contract,
    repaymentAccount: line.repaymentAccount,
    loan: { amount, rate: 19, months: 12, age: 0, dueDay: Math.min(new Date().getDate(), 28) },
  };
  credits.push(tranche);
  return tranche;
}
