/*
 * Runs the transit account, where dollar proceeds stay until an order sells them for roubles,
 * credits them to an account, or does both. `openTransitAccount` books the first receipts and
 * `firstNotices` writes the notices for them. For an order, `partsOf` turns the fields into
 * transfers or refuses; `check` uses it first, and `execute` calls it again before moving money,
 * since accounts and balance may have changed in between.
 */
import { Refusal, Warning, asSent } from '../bank.ts';
import type { Bank } from '../bank.ts';
import { foreignBanks } from '../core/banks.ts';
import { counterparties as them } from '../core/counterparties.ts';
import { daysAgo, inDays, isoDay } from '../core/days.ts';
import type { Document, DocumentKind, Fields } from '../core/documents.ts';
import { Ledger } from '../core/ledger.ts';
import type { Party } from '../core/ledger.ts';
import { convert } from '../core/rates.ts';
import { accountNumber } from '../core/requisites.ts';
import { Serials } from '../core/serials.ts';
import { Accounts } from '../products/accounts.ts';
import { isSet, need } from './checks.ts';

const owner = { name: 'ООО "Ромашка"', inn: '7709123453', kpp: '770901001' };

/** Proceeds wait here until the company says what becomes of them. Only transit orders are offered this account. */
export const transitAccount = {
  id: '2901',
  companyId: '1001',
  number: accountNumber('40702', '840', '9002901'),
  currency: 'USD',
};

/** What has come to it: a receipt whose deadline has passed, and a new one. */
export const proceeds = [
  { docNumber: '57', amount: 3150, age: 27 },
  { docNumber: '64', amount: 8400, age: 3 },
];
/**
 * Counted from the receipt: at age 27 the deadline was 6 days ago, at age 3 it is 18 days ahead.
 */
const daysForDocuments = 21;

export function openTransitAccount(bank: Bank): void {
  const ledger = bank.get(Ledger);
  // Opened empty 90 days ago, before the oldest receipt; the two transfers bring it to 11 550.
  ledger.open(transitAccount.number, 0, daysAgo(90));
  for (const { docNumber, amount, age } of proceeds) {
    const payee = { ...owner, account: transitAccount.number };
    ledger.transfer({
      payer: them.emirates,
      payee,
      amount,
      docNumber,
      at: daysAgo(age),
      purpose: 'CONTRACT 14/25',
    });
  }
}

export function firstNotices(bank: Bank): Document[] {
  const notice = (
    docType: string,
    age: number,
    fields: { docNumber: string; amount: number; accNumber: string; currCode: string },
  ): Document => ({
    ...fields,
    id: bank.get(Serials).id(daysAgo(age)),
    companyId: transitAccount.companyId,
    docModule: 'qorsaul_curr',
    docType,
    docDate: isoDay(daysAgo(age)),
    receiptDate: isoDay(daysAgo(age)),
    docsuntil: isoDay(inDays(daysForDocuments - age)),
    createStamp: daysAgo(age).toISOString(),
    status: 'end',
    signStatus: 2,
  });
  const rubles = { accNumber: accountNumber('40702', '810', '4821'), currCode: '810' };
  return [
    ...proceeds.map(({ age, ...receipt }) =>
      notice('transfer_to_transit', age, { ...receipt, accNumber: transitAccount.number, currCode: '840' }),
    ),
    notice('receipt_non_residents', 24, { docNumber: '18', amount: 146_000, ...rubles }),
  ];
}

interface Part {
  amount: number;
  payee: Party;
  purpose: string;
  /**
   * Set when the payee gets another sum than the one that leaves, as with roubles for dollars
   * sold.
   */
  credited?: number;
}

/** Where the order sends the money. Refuses one that can't be carried out whatever the balance. */
function partsOf(bank: Bank, order: Fields, companyId: string): Part[] {
  if (companyId !== transitAccount.companyId || `${order['transAccId']}` !== transitAccount.id) {
    throw new Refusal('5311', 'Транзитный счет не найден');
  }
  const [sold, credited] = [order['amountSellCurr'], order['amountCredit']].map((amount) =>
    Number(amount ?? 0),
  );
  // Written as a negation so that text that isn't a number is caught too: NaN fails every one of
  // these comparisons. An amount left out counts as 0.
  if (!(sold >= 0 && credited >= 0 && sold + credited > 0)) {
    throw new Refusal('5312', 'Не указана сумма продажи или зачисления');
  }
  // Rounded to cents, since 0.1 + 0.2 comes out slightly above 0.3 and would be refused against a
  // notice of exactly that sum.
  if (Math.round((sold + credited) * 100) > Math.round(Number(order['transAmountTotal']) * 100)) {
    throw new Refusal('5313', 'Сумма распоряжения больше суммы уведомления');
  }
  const own = (id: unknown, currency: string): Party => {
    const account = id ? bank.get(Accounts).find(companyId, `${id}`) : undefined;
    if (account?.currency !== currency) {
      throw new Refusal('5314', `Выберите счет зачисления в валюте ${currency}`);
    }
    return { ...owner, account: account.number };
  };
  const elsewhere = (): Party => {
    need(order, 'accCredit');
    const found = foreignBanks.find(({ swift }) => swift === order['recvCurrSwift']);
    if (!found) {
      throw new Refusal('5315', 'Банк с таким SWIFT-кодом не найден');
    }
    return { ...owner, account: `${order['accCredit']}`, bankName: found.name };
  };
  const ground = `по уведомлению № ${order['noticeNumber']}`;
  const parts: Part[] = [];
  if (sold) {
    // Worked out anew on each call, so the transfer uses the sum from `execute`, not the one from
    // `check`.
    const rubles = Number(convert(sold, transitAccount.currency, 'RUR').amount);
    parts.push({
      amount: sold,
      credited: rubles,
      payee: own(order['recvRurAccId'], 'RUR'),
      purpose: `Продажа валютной выручки ${ground}`,
    });
  }
  if (credited) {
    // Without an `accCredit` the company's own account is meant even if the flag isn't set.
    // `elsewhere` handles an account number at a foreign bank, which is found by its SWIFT code.
    const isHere = isSet(order['accCreditSelfBnk']) || !order['accCredit'];
    const payee = isHere ? own(order['accCreditId'], transitAccount.currency) : elsewhere();
    parts.push({ amount: credited, payee, purpose: `Зачисление валютной выручки ${ground}` });
  }
  return parts;
}

export function transitOrders(bank: Bank): DocumentKind {
  const ledger = bank.get(Ledger);
  // Adds the parts up in whole cents: 400 and 8000 make 840 000, against 1 155 000 in the account
  // at the start.
  const isCovered = (parts: Part[]) =>
    parts.reduce((cents, { amount }) => cents + Math.round(amount * 100), 0) <=
    Math.round(ledger.balance(transitAccount.number) * 100);
  const shortOfMoney = 'Недостаточно средств на транзитном счете';

  return {
    title: 'Распоряжение на списание средств с транзитного счета',
    setup: (companyId) => {
      const { companyId: ownerId, ...account } = transitAccount;
      const record = {
        ...account,
        info: 'Транзитный счет',
        status: 'new',
        type: '101',
        subtype: '101',
        balance: ledger.balance(account.number).toFixed(2),
      };
      return { debitAccounts: asSent(companyId === ownerId ? [record] : []) };
    },
    check: (order, companyId) => {
      need(order, 'noticeNumber', 'noticeDate', 'transAmountTotal', 'employee', 'phone');
      // One of the two is enough: `contrNum` is asked for only when there is no `dpNum`.
      need(order, order['dpNum'] ? 'dpNum' : 'contrNum');
      // A shortage is only a warning, unlike the refusals of `partsOf`. It can be ignored, so
      // `execute` has to look at the balance again.
      if (!isCovered(partsOf(bank, order, companyId))) {
        throw new Warning(`${shortOfMoney}.`);
      }
    },
    sum: (order) => [
      Number(order['amountSellCurr'] ?? 0) + Number(order['amountCredit'] ?? 0),
      transitAccount.currency,
    ],
    execute: (order) => {
      let parts: Part[];
      try {
        parts = partsOf(bank, order, order.companyId);
      } catch {
        return 'Счет зачисления закрыт';
      }
      // The parts are checked together before the first transfer, so a shortage can't leave an
      // order half carried out.
      if (!isCovered(parts)) {
        return shortOfMoney;
      }
      const payer = { ...owner, account: transitAccount.number };
      // `forEach` gives undefined, and no text means the order is done.
      return parts.forEach((part) =>
        ledger.transfer({ ...part, payer, at: new Date(), docNumber: order.docNumber, documentId: order.id }),
      );
    },
  };
}
