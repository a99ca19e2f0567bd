/*
 * Turns a company's stored products into the records that the bank's apps receive, and serves the
 * routes that list them, show holds, waiting documents and payment schedules, or rename a product.
 * ProductRecords does the conversion: its list methods filter by company, build one record per
 * product and pass the list through asSent, which sends a lone record bare instead of in a list.
 * Sums come from Accounts and the borrowing and loan helpers at the time of the call. Data changes
 * only in the alias route.
 */
import { Refusal, asSent } from '../bank.ts';
import type { Bank } from '../bank.ts';
import type { Routes } from '../core/area.ts';
import { daysAgo, inDays, isoDay } from '../core/days.ts';
import { ownBank } from '../core/requisites.ts';
import type { Company } from '../core/users.ts';
import { findPrograms } from '../deposits/programs.ts';
import { Accounts, currencyCodes, depositGrowth } from './accounts.ts';
import type { Account, Card, Credit, CreditLine, Deposit } from './accounts.ts';
import { debtOf, freeLimit } from './borrowing.ts';
import { openDate, paysOf } from './loans.ts';
import type { Pay } from './loans.ts';

/** How the bank sends a company's products. Documents name them in the same way. */
export class ProductRecords {
  private readonly bank: Accounts;
  private readonly company: Company;

  constructor(bank: Bank, company: Company) {
    // Records are built from the live lists at every call, so a changed alias shows in the next
    // answer.
    this.bank = bank.get(Accounts);
    // Chooses the products in the lists and is also named as payee in every record's banking
    // information.
    this.company = company;
  }

  accounts() {
    return asSent(own(this.bank.accounts, this.company).map((account) => this.account(account)));
  }

  cards() {
    return asSent(own(this.bank.cards, this.company).map((card) => this.card(card)));
  }

  credits() {
    return asSent(own(this.bank.credits, this.company).map((credit) => this.credit(credit)));
  }

  deposits() {
    return asSent(own(this.bank.deposits, this.company).map((deposit) => this.deposit(deposit)));
  }

  lines() {
    return asSent(own(this.bank.lines, this.company).map((line) => this.line(line)));
  }

  /**
   * Builds one record without checking the owner; only the list methods filter. The caller must
   * pass a product of this.company, or the payee name won't fit the account.
   */
  account(account: Account) {
    // Most flags are sent as strings. A hold of type 1 or 3 counts as an arrest. smsInformOn is 0
    // without informing, 1 when it runs and 2 when it is stopped. Without informing, the spread
    // adds nothing, so the phones and additionalParam are left out.
    return {
      ...this.common(account),
      balance: this.bank.balance(account).toFixed(2),
      // An account for payments is of type 1 and subtype 0.
      type: account.type === '0' ? '1' : account.type,
      subtype: account.type,
      arrests: `${account.stays.some(({ type }) => type === '1' || type === '3')}`,
      card1: `${account.waiting.some(({ cardIndexType }) => cardIndexType === '1')}`,
      card2: `${account.waiting.some(({ cardIndexType }) => cardIndexType === '2')}`,
      smsInformOn: account.informing ? (account.informing.isStopped ? '2' : '1') : '0',
      smsInformCheck: 'true',
      ...(account.informing && {
        smsInformPhones: asSent(account.informing.phones),
        additionalParam: JSON.stringify({
          SmsInform: { SmsInformAccComission: account.informing.feeAccount },
        }),
      }),
      beginDate: '2021-04-12',
      contractNumber: `РС-${account.id}`,
    };
  }

  card(card: Card) {
    const { cardNumber, cardTypeCaption, cardHolder, expire, smsPhones = [] } = card;
    // formattedNumber puts a dash after each four characters that have something behind them, so
    // none is left at the end: 220070******4417 becomes 2200-70**-****-4417.
    return {
      ...this.common(card),
      balance: this.bank.balance(card).toFixed(2),
      cardNumber,
      cardTypeCaption,
      cardHolder,
      cardCheckValue: cardHolder,
      formattedNumber: cardNumber.replace(/.{4}(?=.)/g, '$&-'),
      smsInformOn: `${smsPhones.length > 0}`,
      smsInformPhones: asSent(smsPhones),
      is3dsecure: `${!!card.is3dsecure}`,
      expire,
      type: '3',
      vid: '3',
      moneyDistribution: 'seemain',
      contacts: { smsInformationPhone: '79121234589', smsInformationSchema: 'FULL' },
    };
  }

  credit(credit: Credit) {
    const { loan, limit } = credit;
    // A credit without a loan has a limit instead. Its list of payments is empty, so endDate and
    // the next payment fields stay undefined.
    const pays = loan ? paysOf(loan) : [];
    // The first unpaid payment counts as the next, which relies on paysOf giving them in order of
    // date. When the loan is overdue this date has already passed, and the same amount is sent as
    // outstandingAmount.
    const next = pays.find(({ isPaid }) => !isPaid);
    const rest = debtOf(credit);
    // creditProductType carries the contract of the credit line for a tranche, 0 for a plain loan
    // and 2 for a credit with only a limit. The rate is sent with a decimal comma, so 10.5 becomes
    // 10,5.
    return {
      ...this.common(credit),
      balance: rest.toFixed(2),
      productCode: credit.productCode,
      creditProductType: credit.line ?? (loan ? '0' : '2'),
      creditLineContract: credit.line,
      creditCurrentLimit: limit,
      interestRate: `${loan?.rate ?? 16}`.replace('.', ','),
      creditInformation: {
        openDate: isoDay(loan ? openDate(loan) : daysAgo(200)),
        endDate: pays.length ? isoDay(pays[pays.length - 1].date) : undefined,
        repaymentAccount: credit.repaymentAccount,
        creditStatus: loan?.overdue ? '2' : '0',
        contractId: credit.id,
        contractNum: credit.contract,
        amount: loan?.amount ?? limit,
        creditCurrentLimit: limit,
        creditCurrentDebtOnLoan: rest,
        nextPayDate: next && isoDay(next.date),
        nextPaymentTerm: next && isoDay(next.date),
        nextPaymentAmount: next?.amount,
        outstandingAmount: loan?.overdue ? next?.amount : 0,
      },
    };
  }

  deposit(deposit: Deposit) {
    const opened = deposit.openedAt;
    // openedFor is a term in days, and a day has 86,400,000 milliseconds.
    const end = isoDay(new Date(opened.getTime() + deposit.openedFor * 86_400_000));
    // Only full days since the opening earn interest.
    const daysRun = Math.floor((Date.now() - opened.getTime()) / 86_400_000);
    // Simple interest. The rate is text with a decimal comma, and 36,500 is 365 days times 100 per
    // cent. For example, 100,000 at 7,3 over 100 days gives 100,000 * 7.3 * 100 / 36,500 = 2,000.
    const earned = (deposit.amount * Number(deposit.rate.replace(',', '.')) * daysRun) / 36_500;
    return {
      ...this.common(deposit),
      balance: this.bank.balance(deposit).toFixed(2),
      interestRate: deposit.rate,
      depositAccPercentActual: deposit.rate,
      depositName: deposit.info,
      openDate: isoDay(opened),
      beginDate: isoDay(opened),
      endDate: end,
      closeDate: end,
      depositIsMove: `${deposit.mayAdd}`,
      depositIsRemove: `${deposit.mayTake}`,
      depositPercentAcc: deposit.percentAccount,
      depositCloseAcc: deposit.endAccount,
      interestAmountFact: earned.toFixed(2),
      originalAmount: deposit.amount,
      maxAmountAfterReplenishment: deposit.mayAdd ? depositGrowth : 0,
      contractNumber: `ДП-${deposit.id}`,
    };
  }

  line(line: CreditLine) {
    const free = freeLimit(this.bank, line).toFixed(2);
    // Taken from the rounded free limit, so that both figures sent add up to the sum of the line:
    // with 1,000,000 and 400000.00 free, the debt is 600000.00. The spec compares it with the
    // balance of the tranche.
    const debt = line.sum - Number(free);
    return {
      id: line.id,
      alias: line.alias,
      contractID: line.contract,
      contractNumber: line.contract,
      productType: 'Возобновляемая кредитная линия',
      creditLineType: 'Возобновляемая',
      lineName: line.info,
      account: line.number,
      accountNumber: line.number,
      creditLoanAccount: line.number,
      paymentAccNumber: line.repaymentAccount,
      currcode: '810',
      creditSum: line.sum.toFixed(2),
      unusedLimit: free,
      freeLimit: free,
      debtSum: debt.toFixed(2),
      amountDebt: debt.toFixed(2),
      percentInfo: '19%',
      interestRate: '19',
      creditGoal: 'Пополнение оборотных средств',
      creditLineExtRef: line.contract,
      contractDate: isoDay(daysAgo(300)),
      endDate: isoDay(inDays(430)),
      creditDocNumber: line.contract,
      creditDocDate: isoDay(daysAgo(300)),
      creditEndDocDate: isoDay(inDays(430)),
      lastUsedDate: isoDay(inDays(300)),
    };
  }

  /**
   * The part shared by accounts, cards, credits and deposits. Credit lines aren't accepted here
   * and build their whole record in line. SWIFT details are added only for currencies other than
   * RUR.
   */
  private common({ id, number, info, alias, currency, status }: Account | Card | Credit | Deposit) {
    return {
      id,
      number,
      info,
      alias,
      currency,
      currencyCode: currencyCodes[currency],
      status,
      operDepCode: '0120',
      bankingInformation: {
        name: ownBank.name,
        bic: ownBank.bik,
        correspondentAccount: ownBank.corrAccount,
        branchName: ownBank.name,
        inn: '7702001880',
        kpp: '770201001',
        payee: this.company.name,
      },
      swiftBankingInformation:
        currency === 'RUR'
          ? undefined
          : { beneficiary: this.company.name, beneficiaryAcc: number, beneficiarySwift: 'VRNTRUMM' },
    };
  }
}

/**
 * Each list goes under its own key, except for credit lines, which are the whole answer. With one
 * line the app therefore reads its fields directly.
 */
export const productRoutes: Routes = {
  'GET rest/corp/product': ({ bank, company }) => {
    const records = new ProductRecords(bank, company);
    return {
      accounts: records.accounts(),
      cards: records.cards(),
      credits: records.credits(),
      deposits: records.deposits(),
    };
  },
  'GET rest/corp/account': ({ bank, company }) => ({ account: new ProductRecords(bank, company).accounts() }),
  'GET rest/corp/card': ({ bank, company }) => ({ card: new ProductRecords(bank, company).cards() }),
  'GET rest/corp/credit': ({ bank, company }) => ({ credit: new ProductRecords(bank, company).credits() }),
  'GET rest/corp/deposit': ({ bank, company, query }) => ({
    deposit:
      query.get('service') === 'prog_contr_fl'
        ? asSent(findPrograms(query))
        : new ProductRecords(bank, company).deposits(),
  }),
  'GET rest/corp/velk/credit_line': ({ bank, company }) => new ProductRecords(bank, company).lines(),

  'GET rest/corp/account/stays': ({ bank, company, query }) => {
    // Searching with the company's id keeps other companies out: find throws for an account number
    // that isn't theirs, so there is no check here.
    const { number, stays } = bank.get(Accounts).find(company.id, query.get('account_number'));
    // stayRef is whatever follows the number sign in the reason: a reason ending in "№ 123" gives
    // 123. Without such a number, the position in the list, counted from 1, takes its place.
    return {
      stay: asSent(
        stays.map((stay, index) => ({
          ...stay,
          stayRef: /№ (.+)/.exec(stay.reason)?.[1] ?? `${index + 1}`,
          accountNumber: number,
          availablePaymentUrgents: stay.amount.toFixed(2),
          ifns: stay.type === '0' || stay.type === '2' ? '7709' : undefined,
          beginDate: isoDay(daysAgo(11)),
          stayDate: isoDay(daysAgo(11)),
        })),
      ),
    };
  },

  'GET rest/corp/cardIndex/account': ({ bank, company, query }) => {
    const { id, number, waiting } = bank.get(Accounts).find(company.id, query.get('accountId'));
    // The payee is taken out of each document so that it isn't sent as a nested object; its fields
    // go out flat, under names with corr. The paying side is always the asking company.
    return {
      id: `CI-${id}`,
      accountId: id,
      accountNumber: number,
      cardIndexDocument: asSent(
        waiting.map(({ payee, ...document }) => ({
          ...document,
          unpaidAmount: document.amount,
          cardIndexDetail: document.description,
          accId: id,
          accNumber: number,
          docDate: isoDay(daysAgo(11)),
          currCodeIso: 'RUR',
          fullname: company.name,
          inn: company.inn,
          bankName: ownBank.name,
          corrFullname: payee.name,
          corrInn: payee.inn,
          corrKpp: payee.kpp,
          corrAccNumber: payee.account,
          corrBankBik: payee.bankBik,
          corrBankName: payee.bankName,
          corrBankCorrAccount: payee.bankCorrAccount,
        })),
      ),
    };
  },

  'GET rest/corp/payment_schedule': ({ bank, company, query }) => {
    // Filtering by company first means that another company's credit is refused just like one that
    // doesn't exist.
    const credit = own(bank.get(Accounts).credits, company).find(({ id }) => id === query.get('account_id'));
    if (!credit) {
      throw new Refusal('2202', 'Кредит не найден');
    }
    // A credit without a loan still gets an answer, with totals of 0 and no dates.
    const pays = credit.loan ? paysOf(credit.loan) : [];
    const paid = pays.filter(({ isPaid }) => isPaid);
    // Rounds the total to kopecks, because adding fractions drifts: 0.1 + 0.2 gives
    // 0.30000000000000004, which is sent as 0.3.
    const sum = (list: Pay[], key: 'amount' | 'principal' | 'percent') =>
      Math.round(list.reduce((total, pay) => total + pay[key], 0) * 100) / 100;
    // The payments are split by isPaid alone, not by date, so an overdue one stays first in
    // planPays. The total fields cover the whole schedule, factPaysTotal only what has been paid.
    return {
      credContrNum: credit.contract,
      credContrBegDate: credit.loan && isoDay(openDate(credit.loan)),
      credContrEndDate: pays.length ? isoDay(pays[pays.length - 1].date) : undefined,
      currency: { isoCode: credit.currency },
      account: credit.number,
      amount: credit.loan?.amount,
      percentInfo: credit.loan && `${credit.loan.rate}%`,
      totalPayPrincipal: sum(pays, 'principal'),
      totalPayPercent: sum(pays, 'percent'),
      totalPayPrincipalPercent: sum(pays, 'amount'),
      factPaysTotal: {
        amount: sum(paid, 'amount'),
        principal: sum(paid, 'principal'),
        percent: sum(paid, 'percent'),
      },
      factPays: asSent(paid.map(payRecord)),
      planPays: asSent(pays.filter(({ isPaid }) => !isPaid).map(payRecord)),
    };
  },

  'PUT rest/corp/product/change_alias': ({ bank, company, body }) => {
    const { accounts, cards, credits, deposits, lines } = bank.get(Accounts);
    const all = [...accounts, ...cards, ...credits, ...deposits, ...lines];
    // The lists are copied but the products in them are not, so this is the bank's own object and
    // the change below lasts.
    const product = own(all, company).find(({ id }) => id === body.id);
    if (!product) {
      throw new Refusal('2203', 'Продукт не найден');
    }
    // Checked before anything is written, so a refusal leaves the old alias. Exactly 255
    // characters are still allowed.
    if (String(body.alias ?? '').length > 255) {
      throw new Refusal('2204', 'Название слишком длинное');
    }
    // An empty alias removes the name: undefined fields are left out of JSON.
    product.alias = body.alias || undefined;
    return {};
  },
};

/**
 * Keeps the order and returns the same objects, not copies. The alias route depends on that.
 */
function own<T extends { companyId: string }>(products: T[], company: Company): T[] {
  return products.filter(({ companyId }) => companyId === company.id);
}

/**
 * isPaid isn't sent, since the list a payment stands in already tells it. Sums stay numbers here,
 * unlike the balances of products, which are strings.
 */
function payRecord({ date, amount, principal, percent, rest }: Pay) {
  return { payDate: isoDay(date), amount, principal, percent, commission: 0, rest };
}
