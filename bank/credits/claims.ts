/*
 * Defines what companies can claim from the bank about credits: a tranche of a credit line, an
 * early repayment and a new credit. Each kind checks a claim's fields through `demand`, which
 * refuses the claim at the first one that fails. The first two also have an `execute` that moves
 * the money; it looks up accounts and credits afresh, since the checks hand nothing on to it. The
 * last has none, so it changes no account.
 */
import { Refusal, Warning } from '../bank.ts';
import type { Bank } from '../bank.ts';
import { counterparties } from '../core/counterparties.ts';
import { isoDay } from '../core/days.ts';
import type { DocumentKind, Fields } from '../core/documents.ts';
import { Ledger } from '../core/ledger.ts';
import type { Party } from '../core/ledger.ts';
import { Serials } from '../core/serials.ts';
import { Users } from '../core/users.ts';
import { Accounts } from '../products/accounts.ts';
import type { Credit } from '../products/accounts.ts';
import { debtOf, lend, objectionToLend } from '../products/borrowing.ts';
import { toKopecks } from '../products/loans.ts';
import { programs, purposes } from './programs.ts';

function demand(isMet: unknown, reason: string): void {
  if (!isMet) {
    throw new Refusal('5601', reason);
  }
}

/** The company as the holder of one of its accounts. */
function holder(bank: Bank, companyId: string, account: unknown): Party {
  // The company has to exist; the account is looked up among its own, so the party's number comes
  // from the bank's record and not from the claim.
  const { name, inn } = bank.get(Users).company(companyId)!;
  return { name, inn, account: bank.get(Accounts).find(companyId, `${account}`).number };
}

/** A claim for a tranche: the money comes as soon as the bank has decided, whichever day the claim names. */
export function trancheClaims(bank: Bank): DocumentKind {
  return {
    title: 'Заявка на получение транша',
    working: 'send',
    recallable: true,
    check: (claim, companyId) => {
      // The bank's own copy of a claim is a draft, which is looked at when the company saves into it.
      if (claim['createStamp']) {
        return;
      }
      const [amount, contract] = [Number(claim['amount']), `${claim['creditLineNumber']}`];
      // One claim may name several purposes, parted by semicolons, and each has to be known: a
      // single unknown code refuses the claim.
      const codes = `${claim['tranchePurpose']}`.split(';');
      demand(
        bank.get(Accounts).lines.some((line) => line.companyId === companyId && line.contract === contract),
        'Кредитная линия не найдена',
      );
      // A missing or unreadable amount is NaN here, which is not above zero and so is refused as
      // well.
      demand(amount > 0, 'Не указана сумма транша');
      // The days are compared as text. A missing date becomes an empty string, which sorts before
      // any day and is refused.
      demand(
        `${claim['providingDate'] ?? ''}` >= isoDay(new Date()),
        'Дата предоставления транша уже прошла',
      );
      demand(
        codes.every((code) => purposes.some((purpose) => purpose.code === code)),
        'Не указана цель кредита',
      );
      // The result is dropped: the call is there to look the account up while the claim is being
      // checked.
      holder(bank, companyId, claim['account']);
      // An objection to lending raises a `Warning`, unlike the failed demands above, which raise a
      // `Refusal`.
      const objection = objectionToLend(bank, companyId, contract, amount);
      if (objection) {
        throw new Warning(`${objection}. Заявка может быть отклонена.`);
      }
    },
    execute: ({ companyId, creditLineNumber, amount, account }) =>
      lend(bank, companyId, `${creditLineNumber}`, Number(amount), holder(bank, companyId, account)),
  };
}

/**
 * Claims for an early repayment: carried out as soon as the bank has decided; the payments that are planned stay as
 * they are.
 */
export function earlyRepayments(bank: Bank): DocumentKind {
  // With `creditType` "1" the claim's number is that of a credit line, and the first of the
  // company's credits under that line is taken. Otherwise it is the credit's own contract.
  const creditOf = ({ contractNum, creditType }: Fields, companyId: string): Credit | undefined =>
    bank
      .get(Accounts)
      .credits.find(
        (credit) =>
          credit.companyId === companyId &&
          (creditType === '1' ? credit.line : credit.contract) === contractNum,
      );
  // Shared by `check` and `execute`, because the debt may change between the two. Gives the reason
  // against the claim, or undefined if there is none.
  const objectionTo = (claim: Fields, companyId: string): string | undefined => {
    const credit = creditOf(claim, companyId);
    if (!credit) {
      return 'Кредитный договор не найден';
    }
    // Strictly less: with a debt of 100 000, a claim for 99 999 passes, while one for 100 000 is
    // sent to the office.
    return Number(claim['payAmount']) < debtOf(credit)
      ? undefined
      : 'Для полного досрочного погашения обратитесь в офис банка';
  };
  return {
    title: 'Заявка на досрочное погашение кредита',
    working: 'send',
    recallable: true,
    sum: (claim) => [Number(claim['payAmount']), 'RUR'],
    check: (claim, companyId) => {
      demand(Number(claim['payAmount']) > 0, 'Не указана сумма погашения');
      demand(isoDay(new Date(`${claim['payDate']}`)) >= isoDay(new Date()), 'Дата погашения уже прошла');
      holder(bank, companyId, claim['accNumber']);
      const objection = objectionTo(claim, companyId);
      demand(!objection, objection ?? '');
    },
    // Reasons against the claim are returned here, not thrown. The balance is looked at only now,
    // and an objection to the credit itself goes before a lack of money.
    execute: (claim) => {
      const amount = Number(claim['payAmount']);
      const payer = holder(bank, claim.companyId, claim['accNumber']);
      const lacksMoney = amount > bank.get(Ledger).balance(payer.account);
      const objection =
        objectionTo(claim, claim.companyId) ?? (lacksMoney ? 'Недостаточно средств на счете' : undefined);
      if (objection) {
        return objection;
      }
      // The credit is surely there: without it `objectionTo` would have given a reason, and the
      // method would have ended above.
      const credit = creditOf(claim, claim.companyId)!;
      // Repayments add up: 1000 and later 500 make 1500.
      credit.repaidEarly = toKopecks((credit.repaidEarly ?? 0) + amount);
      bank.get(Ledger).transfer({
        amount,
        at: new Date(),
        payer,
        payee: { ...counterparties.bank, account: credit.number },
        purpose: `Досрочное погашение кредита по договору ${credit.contract}`,
        docNumber: bank.get(Serials).orderNumber(counterparties.bank),
      });
      return undefined;
    },
  };
}

/** The bank takes them and calls back; no credit is opened by itself. */
export const creditRequests: DocumentKind = {
  title: 'Заявление на открытие кредита',
  working: 'send',
  recallable: true,
  // `saving` returns these settings when the request's body is empty.
  setup: () => ({
    docSettings: [
      { name: 'AGREE_RULES/ENABLED', value: '1' },
      { name: 'AGREE_RULES/TEXT', value: 'Согласен на запрос кредитной истории' },
    ],
  }),
  check: ({ amount, creditPeriod, creditProductType, other, agreeRules }) => {
    demand(
      programs.some(({ code }) => code === creditProductType),
      'Кредитная программа не найдена',
    );
    demand(Number(amount) > 0 && Number(creditPeriod) > 0, 'Укажите сумму и срок кредита');
    // `other` carries the phone: a 7 and ten more digits, without a plus, as in 79121234589.
    demand(/^7\d{10}$/.test(`${other}`), 'Номер телефона указан неверно');
    // Takes the consent as a boolean or as text; a missing one is refused.
    demand(`${agreeRules}` === 'true', 'Нужно согласие на запрос кредитной истории');
  },
};
