/*
 * Answers what a client asks before it writes a document: a converted amount, a working day for a
 * return of money, contract numbers, and the products and price of a card transfer. No handler
 * here saves a document. They share no state except the constant terms of a card transfer, and
 * input that can't be used ends in a Refusal.
 */
import { Refusal } from '../bank.ts';
import type { Routes } from '../core/area.ts';
import { isoDay } from '../core/days.ts';
import { convert } from '../core/rates.ts';
import { ProductRecords } from '../products/products.ts';

/**
 * Both limits belong to the allowed range, and the commission is a share of the amount, so 0.015
 * means 1.5 percent.
 */
const cardTransfer = { least: 10, most: 150_000, commission: 0.015 };

/** What the bank tells before a document is written. */
export const lookUps: Routes = {
  'GET rest/corp/conversion': ({ query }) => {
    const [debit, credit, given] = ['debit_currency', 'credit_currency', 'currency'].map((name) =>
      query.get(name),
    );
    // The answer is in the other currency of the pair. An amount given in the debit currency comes
    // back in the credit one, and anything else comes back in the debit one.
    const currency = given === debit ? credit : debit;
    const { amount, rate } = convert(query.get('amount'), given, currency);
    return { amount, currency, rate, scale: '1', date: isoDay(new Date()) };
  },

  // Money is returned on working days only.
  'GET rest/corp/velk/request/credit_tranche/check_tranche_date': ({ query }) => {
    // Noon without a zone is local time, as getDay and getDate below expect. A bare date would be
    // read as UTC midnight, which is still the previous day west of Greenwich. A missing date
    // makes an invalid Date, refused next.
    const day = new Date(`${query.get('date')}T12:00`);
    if (Number.isNaN(day.getTime())) {
      throw new Refusal('5202', 'Дата указана неверно');
    }
    // Indexed by getDay, where Sunday is 0 and Saturday 6. Saturday 31 January 2026 gets 2, and
    // setDate carries day 33 over to Monday 2 February. Public holidays count as working days.
    const daysToMonday = [1, 0, 0, 0, 0, 0, 2][day.getDay()];
    day.setDate(day.getDate() + daysToMonday);
    return daysToMonday ? { correct: 'false', correctDates: isoDay(day) } : { correct: 'true' };
  },

  // The app asks for these only where its settings name the addresses.
  'GET rest/corp/merchant/acquiring_contracts': ({ company }) => ({
    contracts: { id: '1', number: `ЭК-${company.id}` },
  }),
  'GET rest/corp/merchant/encashment_contracts': ({ company }) => ({
    contracts: { id: '2', number: `ИН-${company.id}` },
  }),

  'POST rest/corp/p2p': ({ bank, company }) => {
    const products = new ProductRecords(bank, company);
    return { docSettings: [], products: { accounts: products.accounts(), cards: products.cards() } };
  },

  'PUT rest/corp/p2p/transfer_info': ({ body }) => {
    const { least, most, commission } = cardTransfer;
    const amount = Number(body.amount);
    // Written as a negated range so that NaN, from a missing or non-numeric amount, is refused
    // too.
    if (!(amount >= least && amount <= most)) {
      throw new Refusal('5203', `Сумма перевода должна быть от ${least} до ${most} рублей`);
    }
    // The payer bears the commission on top: for 1000 it is 15.00, the payer gives 1015.00 and the
    // payee gets 1000.00.
    return {
      docModule: 'qorsafl',
      docType: 'doc_pay_p2p',
      availableCurrencyCodes: '810',
      commissionAmount: (amount * commission).toFixed(2),
      payerMinAmount: `${least}`,
      payerMaxAmount: `${most}`,
      payerAmount: (amount * (1 + commission)).toFixed(2),
      payeeAmount: amount.toFixed(2),
      payerAmountCurrencyCode: '810',
      payeeAmountCurrencyCode: '810',
    };
  },
};
