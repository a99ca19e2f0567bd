import { Refusal } from '../bank.ts';
import type { Bank } from '../bank.ts';
import { Ledger } from '../core/ledger.ts';
import type { Party } from '../core/ledger.ts';
import { accountNumber } from '../core/requisites.ts';
import type { Loan } from './loans.ts';

/** What every product of a company has. */
interface Product {
  id: string;
  companyId: string;
  /** For a card, that of its account. */
  number: string;
  /** The bank's name for it, and the user's. */
  info: string;
  alias?: string;
  currency: string;
  status: string;
}

export interface Account extends Product {
  /** "0" for payments, "7" for cards. */
  type: string;
  /** Restrictions by type: "0" and "2" stop payments, "1" and "3" arrest the money. */
  stays: { type: string; amount: number; reason: string }[];
  /** SMS about it, while they are connected. */
  informing?: { phones: string[]; feeAccount: string; isStopped?: boolean };
  /** Documents that wait for money. */
  waiting: { id: string; amount: number; cardIndexType: string; description: string; payee: Party }[];
}

export interface Card extends Product {
  cardNumber: string;
  cardTypeCaption: string;
  cardHolder: string;
  /** MMYY. */
  expire: string;
  /** MIR Accept is on. */
  is3dsecure?: boolean;
  /** The phones that get SMS about it. */
  smsPhones?: string[];
}

export interface Credit extends Product {
  productCode: string;
  contract: string;
  repaymentAccount: string;
  /** For a tranche, the contract of its line. */
  line?: string;
  /** Can be spent. */
  limit?: number;
  /** What was spent of the limit, and is owed besides the loan. */
  drawn?: number;
  /** What was paid back before its time. */
  repaidEarly?: number;
  loan?: Loan;
}

export interface Deposit extends Product {
  rate: string;
  amount: number;
  openedAt: Date;
  /** Days. */
  openedFor: number;
  mayAdd: boolean;
  mayTake: boolean;
  /** The numbers of the accounts that get it back and get its interest. */
  endAccount: string;
  percentAccount: string;
}

/** By what is added, a deposit may grow to so many times its first amount. */
export const depositGrowth = 10;

export interface CreditLine extends Product {
  contract: string;
  sum: number;
  repaymentAccount: string;
}

export const currencyCodes: Record<string, string> = { RUR: '810', USD: '840', EUR: '978', CNY: '156' };

/** The companies' accounts, cards, credits, deposits and credit lines. What is on them, the ledger knows. */
export class Accounts {
  accounts: Account[] = [];
  cards: Card[] = [];
  credits: Credit[] = [];
  deposits: Deposit[] = [];
  lines: CreditLine[] = [];

  private readonly ledger: Ledger;
  private lastId = 2000;

  constructor(bank: Bank) {
    this.ledger = bank.get(Ledger);
  }

  balance(product: { number: string }): number {
    return this.ledger.balance(product.number);
  }

  /** An account of this company by its id or number; those of others are as good as absent. */
  find(companyId: string, name: string | null): Account {
    const account = this.accounts.find(
      (candidate) =>
        candidate.companyId === companyId && [candidate.id, candidate.number].includes(name ?? ''),
    );
    if (!account) {
      throw new Refusal('2201', 'Счет не найден');
    }
    return account;
  }

  /** Opens an account with money on it. */
  open(companyId: string, info: string, balance = 0, more: Partial<Account> = {}): Account {
    const account = this.add(companyId, info, more);
    this.ledger.open(account.number, balance, new Date(0));
    return account;
  }

  /** Leaves the company without any product. */
  closeAll(companyId: string): void {
    const isOther = (product: Product) => product.companyId !== companyId;
    this.accounts = this.accounts.filter(isOther);
    this.cards = this.cards.filter(isOther);
    this.credits = this.credits.filter(isOther);
    this.deposits = this.deposits.filter(isOther);
    this.lines = this.lines.filter(isOther);
  }

  /** An account that the ledger doesn't know yet. */
  add(companyId: string, info: string, more: Partial<Account> = {}): Account {
    const id = `${++this.lastId}`;
    const currency = more.currency ?? 'RUR';
    const account: Account = {
      id,
      companyId,
      number: accountNumber('40702', currencyCodes[currency], id),
      info,
      currency,
      status: 'new',
      type: '0',
      stays: [],
      waiting: [],
      ...more,
    };
    this.accounts.push(account);
    return account;
  }
}
