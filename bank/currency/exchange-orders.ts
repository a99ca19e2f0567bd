/*
 * Describes an order that exchanges rubles and foreign currency between two accounts of one
 * company, in either direction. The helper sidesOf reads both sides from the fields and works out
 * the bank's own quote, and the other steps build on it. Checking compares the sums with that
 * quote, completing stores its rate in the order, and execution books the stated sums without
 * quoting again.
 */
import type { Bank } from '../bank.ts';
import type { DocumentKind, Fields } from '../core/documents.ts';
import { Ledger } from '../core/ledger.ts';
import { convert } from '../core/rates.ts';
import { ownBank } from '../core/requisites.ts';
import { Users } from '../core/users.ts';
import { available } from '../payments/payment-orders.ts';
import { Accounts } from '../products/accounts.ts';
import {
  isAmount,
  lackOfMoney,
  paymentAccounts,
  refuseMistakes,
  textsOf,
  warnOfLack,
} from './order-checks.ts';

/** Orders to buy currency for rubles, or to sell it. They are carried out with the sums that were quoted. */
export function exchangeOrders(bank: Bank, deal: 'buy' | 'sell'): DocumentKind {
  const name = deal === 'buy' ? 'Покупка валюты' : 'Продажа валюты';
  // Names the same two sides twice: by direction, as debit and credit, and by currency, as rubles
  // and foreign. Buying 100 dollars gives a debit of 9250 rubles, a credit of 100 dollars and a
  // quote of 9250; in a sale the pairs cross over.
  const sidesOf = (fields: Fields, companyId: string) => {
    // A missing account key is looked up as an empty text, and a missing amount becomes NaN, which
    // isAmount refuses.
    const side = (accountKey: string, amountKey: string) => ({
      account: bank.get(Accounts).find(companyId, `${fields[accountKey] ?? ''}`),
      amount: Number(fields[amountKey]),
    });
    const [debit, credit] = [side('debitAccId', 'amountDebit'), side('creditAccId', 'amountCredit')];
    const [rubles, foreign] = deal === 'buy' ? [debit, credit] : [credit, debit];
    return {
      debit,
      credit,
      rubles,
      foreign,
      quote: convert(foreign.amount, foreign.account.currency, 'RUR'),
    };
  };

  return {
    title: `Поручение на ${deal === 'buy' ? 'покупку' : 'продажу'} валюты`,

    setup: (companyId) => {
      // The lists swap with the direction of the deal, but charges are offered on ruble accounts
      // in both.
      const { foreign, rubles } = paymentAccounts(bank, companyId);
      const [debitAccounts, creditAccounts] = deal === 'buy' ? [rubles, foreign] : [foreign, rubles];
      return { debitAccounts, creditAccounts, chargeAccounts: rubles };
    },

    check: (fields, companyId) => {
      const { debit, foreign, quote, rubles } = sidesOf(fields, companyId);
      // The first true condition is the one reported, so the currencies come before the rate,
      // which means little for a wrong pair of accounts. The ruble sum must equal the quote to the
      // kopeck: 9249.99 for 100 dollars is refused.
      refuseMistakes(bank, companyId, [
        [
          rubles.account.currency !== 'RUR' || foreign.account.currency === 'RUR',
          'Валюты счетов не соответствуют виду сделки',
        ],
        [!isAmount(foreign.amount), 'Сумма в валюте указана неверно'],
        [rubles.amount !== Number(quote.amount), 'Сумма в рублях не соответствует курсу банка'],
        [!textsOf(fields)('employee'), 'Не указано ответственное лицо'],
      ]);
      warnOfLack(bank, debit.account, debit.amount);
    },

    complete: (fields, companyId) => {
      // The rate is kept with the order, so the printed form and the ledger's purpose show this
      // one and not a later quote.
      const { credit, debit, quote } = sidesOf(fields, companyId);
      return {
        docModule: 'qorsaul_curr',
        fullname: bank.get(Users).company(companyId)!.name,
        debitAccNumber: debit.account.number,
        creditAccNumber: credit.account.number,
        requestRate: quote.rate,
      };
    },

    sum: (order, companyId) => {
      // The sum of an order is what leaves the company: rubles for a purchase, foreign currency
      // for a sale.
      const { account, amount } = sidesOf(order, companyId).debit;
      return [amount, account.currency];
    },

    print: (order) => {
      const { credit, debit } = sidesOf(order, order.companyId);
      return {
        title: `${name}: поручение № ${order.docNumber}`,
        facts: [ownBank.name, `${order['fullname']}`],
        rows: [
          [`Списать со счета ${debit.account.number}, ${debit.account.currency}`, debit.amount],
          [`Зачислить на счет ${credit.account.number}, ${credit.account.currency}`, credit.amount],
          ['Курс', `${order['requestRate']}`],
        ],
      };
    },

    execute: (order) => {
      // The balance is tested again here, because a warning about it can be overridden at saving
      // and money may have left since. A returned text is the reason for declining; undefined
      // means the order was carried out.
      const { credit, debit } = sidesOf(order, order.companyId);
      if (debit.amount > available(bank, debit.account)) {
        return lackOfMoney;
      }
      const { name: owner, inn } = bank.get(Users).company(order.companyId)!;
      // Payer and payee are the same company. The two sums are in different currencies: 9250
      // leaves the ruble account and 100 arrives on the dollar one.
      bank.get(Ledger).transfer({
        payer: { name: owner, inn, account: debit.account.number },
        payee: { name: owner, inn, account: credit.account.number },
        amount: debit.amount,
        credited: credit.amount,
        at: new Date(),
        purpose: `${name} по поручению № ${order.docNumber}, курс ${order['requestRate']}`,
        docNumber: order.docNumber,
        documentId: order.id,
      });
      return undefined;
    },
  };
}
