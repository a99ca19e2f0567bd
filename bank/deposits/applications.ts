/*
 * Decides whether a company may open a deposit, and opens it. The hooks check, sum, complete and
 * execute start from programOf, which turns progContrId into the program whose currency, limits
 * and rate they rely on. ownAccount and payout turn the account fields into accounts or numbers
 * and refuse unsuitable ones, so checking and carrying out follow the same rules. A new deposit is
 * added to the deposits of Accounts, and its money moves through Ledger.
 */
import { Refusal, Warning } from '../bank.ts';
import type { Bank } from '../bank.ts';
import type { DocumentKind, Fields } from '../core/documents.ts';
import { Ledger } from '../core/ledger.ts';
import { accountNumber, isAccountOf } from '../core/requisites.ts';
import { Users } from '../core/users.ts';
import { Accounts } from '../products/accounts.ts';
import { ProductRecords } from '../products/products.ts';
import { programs, takesAmount } from './programs.ts';
import type { Program } from './programs.ts';

/**
 * Returning never lets a call stand after ?? or in a conditional expression without widening the
 * type of the result.
 */
function refuse(reason: string): never {
  throw new Refusal('5501', reason);
}

/**
 * Ids are compared as text, so 13 and "13" find the same program; a missing id becomes "undefined"
 * and is refused.
 */
export function programOf({ progContrId }: Fields): Program {
  return programs.find(({ id }) => id === `${progContrId}`) ?? refuse('Депозитная программа не найдена');
}

/** The accounts that may pay a deposit and be paid by it. The first of them is under a complex contract. */
export function depositAccounts(bank: Bank, companyId: string, currency?: string) {
  const records = new ProductRecords(bank, bank.get(Users).company(companyId)!);
  // Without a currency each account is compared with its own, so none is dropped. The place is
  // counted after both filters: the complex contract goes to the first account left, which may
  // differ from one currency to another.
  const accounts = bank
    .get(Accounts)
    .accounts.filter((account) => account.companyId === companyId && account.type === '0')
    .filter((account) => account.currency === (currency ?? account.currency))
    .map((account, place) => ({
      ...records.account(account),
      ...(place === 0 && {
        contractComplex: 'true',
        contractNumber: `КД-${account.id}`,
        contractDate: '2021-04-12',
      }),
    }));
  // The three roles share one array, so changing it in place under one key would change the
  // others.
  return {
    accIdProducts: { accounts },
    endAccIdProducts: { accounts },
    percentAccIdProducts: { accounts },
    docSettings: [],
  };
}

/** An application is carried out by opening the deposit and moving the money onto it. */
export function applications(bank: Bank): DocumentKind {
  const products = bank.get(Accounts);
  const ledger = bank.get(Ledger);

  // The key names the field that holds the account id. A program in USD, such as 41, refuses an
  // account in RUR.
  const ownAccount = (fields: Fields, companyId: string, key: string) => {
    const account = products.find(companyId, `${fields[key]}`);
    return account.currency === programOf(fields).currIsoCode
      ? account
      : refuse('Валюта счета не совпадает с валютой депозита');
  };

  /** The number of the account to which the deposit, or its interest, is paid. */
  const payout = (fields: Fields, companyId: string, what: 'end' | 'percent') => {
    // Compared as text, so true and "true" both choose an account given by number and BIK.
    // Otherwise, also when the field is missing, endAccId or percentAccId must name an own
    // account.
    if (`${fields[`${what}AccOtherBank`]}` !== 'true') {
      return ownAccount(fields, companyId, `${what}AccId`).number;
    }
    const number = `${fields[`${what}AccNumber`]}`;
    return isAccountOf(`${fields[`${what}BankBik`]}`, number)
      ? number
      : refuse('Номер счета не соответствует БИК банка');
  };

  return {
    title: 'Заявление на открытие депозита',
    working: 'send',
    recallable: true,
    setup: (companyId) => depositAccounts(bank, companyId),
    check: (fields, companyId) => {
      const [program, amount, days] = [
        programOf(fields),
        Number(fields['amount']),
        Number(fields['progValidDay']),
      ];
      if (!takesAmount(program, amount)) {
        refuse('Сумма не подходит под условия депозита');
      }
      // Both ends are included: program 12 takes 31 to 90 days and refuses 91. The whole range is
      // negated so that a term that isn't a number, being NaN, is refused too.
      if (!(Number(program.validDayFrom) <= days && days <= Number(program.validDayTo))) {
        refuse('Срок не подходит под условия депозита');
      }
      // The programs hold numbers and the field may hold text, hence the conversion: "2" fits
      // program 12, while "0" doesn't.
      if (
        !program.percentPaymentTypes.some(
          (type) => `${type.percentPaymentType}` === `${fields['percentPaymentType']}`,
        )
      ) {
        refuse('Такая выплата процентов не предусмотрена');
      }
      // The numbers are dropped here; the calls matter for the refusals they throw.
      payout(fields, companyId, 'end');
      payout(fields, companyId, 'percent');
      // This stays last, because an accepted Warning ends the check and any refusal placed after
      // it would be skipped.
      if (amount > products.balance(ownAccount(fields, companyId, 'accId'))) {
        throw new Warning('На счете недостаточно средств. Заявка может быть отклонена.');
      }
    },
    sum: (application) => [Number(application['amount']), programOf(application).currIsoCode],
    complete: (fields, companyId) => {
      const { code, caption, percentValue } = programOf(fields);
      return {
        progCode: code,
        progCaption: caption,
        percentValue,
        accNumber: ownAccount(fields, companyId, 'accId').number,
      };
    },
    // A returned text declines the application. Accounts and balance are looked up again, as they
    // may have changed since the check.
    execute: (application) => {
      const { companyId, docNumber } = application;
      const [program, amount] = [programOf(application), Number(application['amount'])];
      const source = ownAccount(application, companyId, 'accId');
      if (source.stays.length) {
        return 'Операции по счету ограничены';
      }
      // Here a shortage is final, even if the user accepted the warning about it earlier. An
      // amount equal to the balance passes.
      if (amount > products.balance(source)) {
        return 'Недостаточно средств на счете';
      }
      // One above the highest id, and at least 4001: no deposits give 4001, while 4001 and 4007
      // give 4008.
      const id = `${Math.max(4000, ...products.deposits.map((deposit) => Number(deposit.id))) + 1}`;
      const [number, at] = [accountNumber('42103', program.currCode, id), new Date()];
      // Both payout calls run while the object is being built, so if one refuses, no deposit is
      // stored and no money has moved.
      products.deposits.push({
        id,
        companyId,
        number,
        info: program.caption,
        currency: program.currIsoCode,
        status: 'new',
        rate: program.percentValue,
        amount,
        openedAt: at,
        openedFor: Number(application['progValidDay']),
        mayAdd: program.move,
        mayTake: program.remove,
        endAccount: payout(application, companyId, 'end'),
        percentAccount: payout(application, companyId, 'percent'),
      });
      const { name, inn } = bank.get(Users).company(companyId)!;
      // The account opens at zero and gets its money from the transfer; opening it with the amount
      // would count that twice.
      ledger.open(number, 0, at);
      ledger.transfer({
        amount,
        at,
        payer: { name, inn, account: source.number },
        payee: { name, inn, account: number },
        purpose: `Размещение депозита по договору ДП-${id}. НДС не облагается`,
        docNumber,
      });
      // Written into the application itself, so the number stays with it.
      application['resAccNumber'] = number;
      return undefined;
    },
  };
}
