import type { Bank } from '../bank.ts';
import { ownBank } from './requisites.ts';
import { Serials } from './serials.ts';

/** One side of a payment, as documents and statements name it. */
export interface Party {
  account: string;
  name: string;
  inn?: string;
  kpp?: string;
  bankName?: string;
  bankBik?: string;
  bankCorrAccount?: string;
}

/** What a payment to the budget says besides, under the keys of its order. The period has up to three parts. */
export type TaxFields = Partial<Record<(typeof taxKeys)[number], string>>;
export const taxKeys = [
  'stat',
  'kbk',
  'okato',
  'ground',
  'tax1',
  'tax2',
  'tax3',
  'taxdocnum',
  'taxdocdate',
  'uin',
] as const;

/** What moved on one account. A transfer between two accounts of this bank makes an entry on each. */
export interface Entry {
  id: string;
  /** The account on whose statement it stands. */
  account: string;
  debit: boolean;
  amount: number;
  at: Date;
  payer: Party;
  payee: Party;
  purpose: string;
  docNumber: string;
  /** Its place in the queue when money is short; "5" if left out. */
  priority?: string;
  tax?: TaxFields;
  /** The company's document that caused it. */
  documentId?: string;
}

export interface Transfer extends Omit<Entry, 'id' | 'account' | 'debit'> {
  /** What arrives, when the payee's account has another currency. */
  credited?: number;
}

/** All movements of money at this bank. Balances follow from them and are kept nowhere else. */
export class Ledger {
  private readonly entries: Entry[] = [];
  private readonly own = new Set<string>();
  private readonly serials: Serials;

  constructor(bank: Bank) {
    this.serials = bank.get(Serials);
  }

  /** Makes the account one of this bank's, with what is on it to begin with. */
  open(account: string, balance: number, at: Date): void {
    this.own.add(account);
    if (balance) {
      const owner = { account, name: '' };
      this.enter({
        account,
        debit: false,
        amount: balance,
        at,
        payer: owner,
        payee: owner,
        purpose: '',
        docNumber: '',
      });
    }
  }

  /** Books a payment on every account of this bank that takes part. */
  transfer({ credited, ...movement }: Transfer): void {
    const payer = this.complete(movement.payer);
    const payee = this.complete(movement.payee);
    if (this.own.has(payer.account)) {
      this.enter({ ...movement, payer, payee, account: payer.account, debit: true });
    }
    if (this.own.has(payee.account)) {
      const amount = credited ?? movement.amount;
      this.enter({ ...movement, payer, payee, amount, account: payee.account, debit: false });
    }
  }

  balance(account: string, before = new Date(8.64e15)): number {
    const kopecks = this.entries
      .filter((entry) => entry.account === account && entry.at < before)
      .reduce((sum, { debit, amount }) => sum + Math.round(amount * 100) * (debit ? -1 : 1), 0);
    return kopecks / 100;
  }

  /** The statement lines of an account from one moment up to another, newest first. */
  lines(account: string, from: Date, to: Date): Entry[] {
    return this.entries
      .filter((entry) => entry.account === account && entry.purpose && entry.at >= from && entry.at < to)
      .sort((one, other) => +other.at - +one.at);
  }

  line(id: string): Entry | undefined {
    return this.entries.find((entry) => entry.id === id);
  }

  /** When a document moved its money. */
  executionOf(documentId: string): Date | undefined {
    return this.entries.find((entry) => entry.documentId === documentId)?.at;
  }

  private enter(entry: Omit<Entry, 'id'>): void {
    this.entries.push({ ...entry, id: this.serials.id(entry.at) });
  }

  private complete(party: Party): Party {
    return this.own.has(party.account)
      ? { bankName: ownBank.name, bankBik: ownBank.bik, bankCorrAccount: ownBank.corrAccount, ...party }
      : party;
  }
}
