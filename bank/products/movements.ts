import type { Bank } from '../bank.ts';
import { counterparties } from '../core/counterparties.ts';
import { daysAgo, dottedDay, inDays } from '../core/days.ts';
import { Ledger } from '../core/ledger.ts';
import type { Party, TaxFields, Transfer } from '../core/ledger.ts';
import { Serials } from '../core/serials.ts';

/** What a company's bookkeeping looks like over the last three months. */
export interface Business {
  customers: Party[];
  suppliers: Party[];
  /** About what one invoice comes to. */
  invoice: number;
  rent: number;
  wages: number;
  /** Days since the last movement. */
  quietFor?: number;
}

/** A transfer of the past, before it has its number. */
export interface Movement extends Omit<Transfer, 'docNumber' | 'documentId'> {
  /** The payer wrote the order at this bank, so it is among the payer's documents. */
  hasOrder?: boolean;
}

export const singleTax: TaxFields = {
  stat: '01',
  kbk: '18201061201010000510',
  okato: '45381000',
  ground: '0',
  tax1: '0',
  tax2: '0',
  tax3: '0',
  taxdocnum: '0',
  taxdocdate: '0',
  uin: '0',
};

/** Companies charge VAT, sole traders don't. */
const withVat = (purpose: string, { inn }: Party) =>
  `${purpose}. ${inn?.length === 12 ? 'НДС не облагается' : 'В том числе НДС 22%'}`;

/** Random numbers that are the same at every start: tests and screenshots can rely on them. */
function randomNumbers(seed: number): () => number {
  let state = seed;
  return () => {
    state = (state * 48_271) % 2_147_483_647;
    return state / 2_147_483_647;
  };
}

/** Three months of everyday business on a company's main account. */
export function dailyBusiness(owner: Party, business: Business): Movement[] {
  const random = randomNumbers(Number(owner.account.slice(-5)));
  const pick = <T>(list: T[]) => list[Math.floor(random() * list.length)];
  const amount = (about: number) => Math.round(about * (0.4 + random() * 1.2) * 20) / 20;
  const movements: Movement[] = [];
  const pay = (
    payer: Party,
    payee: Party,
    sum: number,
    at: Date,
    purpose: string,
    more?: Partial<Movement>,
  ) =>
    movements.push({
      payer,
      payee,
      amount: sum,
      at,
      purpose,
      hasOrder: payer === owner && !!payee.inn,
      ...more,
    });

  for (let days = 90; days >= (business.quietFor ?? 1); days--) {
    const today = daysAgo(days);
    if (today.getDay() % 6 === 0) {
      continue;
    }
    const invoiceOf = (payee: Party) =>
      withVat(
        `Оплата по счету № ${100 + Math.floor(random() * 400)} от ${dottedDay(daysAgo(days + 3))}`,
        payee,
      );
    for (let count = Math.floor(random() * 3); count > 0; count--) {
      const at = daysAgo(days, 9 + Math.floor(random() * 4), Math.floor(random() * 60));
      pay(pick(business.customers), owner, amount(business.invoice), at, invoiceOf(owner));
    }
    for (let count = Math.floor(random() * 2.2); count > 0; count--) {
      const at = daysAgo(days, 14 + Math.floor(random() * 4), Math.floor(random() * 60));
      const supplier = pick(business.suppliers);
      pay(owner, supplier, amount(business.invoice * 0.55), at, invoiceOf(supplier));
    }
    const date = today.getDate();
    if (date === 5) {
      pay(
        owner,
        counterparties.landlord,
        business.rent,
        daysAgo(days, 11, 5),
        withVat('Аренда помещения по договору № 17-А', counterparties.landlord),
      );
    }
    if (date === 10 || date === 25) {
      pay(
        owner,
        counterparties.staff,
        business.wages,
        daysAgo(days, 15, 30),
        'Перечисление заработной платы по реестру. НДС не облагается',
        { priority: '3' },
      );
    }
    if (date === 28) {
      pay(
        owner,
        counterparties.taxOffice,
        Math.round(business.wages * 0.4),
        daysAgo(days, 10, 20),
        'Единый налоговый платеж',
        { tax: singleTax },
      );
    }
    if (date === 1) {
      pay(
        owner,
        counterparties.bank,
        1490,
        daysAgo(days, 18, 40),
        'Комиссия за ведение счета согласно тарифам',
      );
    }
  }
  return movements;
}

/** `count` payments over the last month, every second one out of the account: for tests of long lists. */
export function busyMonth(owner: Party, count: number): Transfer[] {
  const others: Party[] = Object.values(counterparties).filter(({ account }) => account.startsWith('40'));
  return Array.from({ length: count }, (_, index) => {
    const other = others[index % others.length];
    const isOut = index % 2 > 0;
    return {
      payer: isOut ? owner : other,
      payee: isOut ? other : owner,
      amount: 1000 + index,
      at: inDays(-(index / count) * 28),
      purpose: `Оплата по договору № ${index + 1}`,
      docNumber: `${index + 1}`,
      documentId: isOut ? `${300_000 + index}` : undefined,
    };
  });
}

/**
 * Books the movements and opens the accounts with what they had before, so that they end with the given balances.
 * Leaves out payments without which an account would have begun with less than nothing.
 */
export function fillLedger(bank: Bank, balances: Record<string, number>, movements: Movement[]): void {
  const [ledger, serials] = [bank.get(Ledger), bank.get(Serials)];
  const before = { ...balances };
  const booked = movements
    .toSorted((one, other) => +other.at - +one.at)
    .filter(({ payer, payee, amount, credited = amount }) => {
      if (before[payee.account] < credited + 5000) {
        return false;
      }
      before[payee.account] -= credited;
      before[payer.account] += amount;
      return true;
    });
  for (const account of Object.keys(balances)) {
    ledger.open(account, Math.round(before[account] * 100) / 100, new Date(0));
  }
  for (const { hasOrder, ...movement } of booked.reverse()) {
    const documentId = hasOrder ? serials.id(movement.at) : undefined;
    ledger.transfer({ ...movement, documentId, docNumber: serials.orderNumber(movement.payer) });
  }
}
