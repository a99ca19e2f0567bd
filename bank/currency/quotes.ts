/*
 * Answers questions about exchange rates, commissions and deals without storing anything. Each
 * rate comes afresh from convert, so an ordinary quote, a quote for a large deal and a deal struck
 * earlier agree. Large deals are told apart by their value in rubles, whatever currency the amount
 * is in. A quote carries an expiry time, but its validity is judged by comparing its rate with the
 * current one.
 */
import { Refusal } from '../bank.ts';
import type { Routes } from '../core/area.ts';
import { inDays } from '../core/days.ts';
import { convert } from '../core/rates.ts';
import { currencyCodes } from '../products/accounts.ts';

const foreign = Object.keys(currencyCodes).filter((iso) => iso !== 'RUR');
/** Seconds for which a quote holds. */
const quoteLife = 30;
/** From so many rubles on the rate is agreed on one by one, and the deal costs no commission. */
const largeDeal = 1_000_000;
/**
 * A tenth of one percent.
 */
const commissionShare = 0.001;
/**
 * Days from today until settlement; a term outside the table gives undefined.
 */
const daysToSettle: Record<string, number | undefined> = { TOD: 0, TOM: 1, SPOT: 2 };

/** Deals that were struck by telephone, by the numbers of their policies. */
const policies: Record<string, { amount: number; buyCurrency: string; valueDate: string } | undefined> = {
  '7001': { amount: 25_000, buyCurrency: 'USD', valueDate: 'TOM' },
  '7002': { amount: 400_000, buyCurrency: 'CNY', valueDate: 'SPOT' },
};

/**
 * An absent amount, such as a missing query parameter, counts as zero and so falls below the limit
 * for large deals.
 */
const inRubles = (amount: unknown, currency: unknown) => convert(amount ?? 0, currency, 'RUR');

/** The dealing desk. Its rates are those of `conversion`. */
export const quotes: Routes = {
  'GET rest/corp/curr/conv/info/setup': () => ({
    docSettings: [{ name: 'QUOTE_LIFE', value: `${quoteLife}` }],
  }),

  'GET rest/corp/curr_pair': () => ({
    currencyPairList: [
      { curBase: '840', curValue: '978', course: convert(1, 'USD', 'EUR').rate },
      ...foreign.flatMap((iso) => [
        { curBase: '810', curValue: currencyCodes[iso], course: inRubles(1, iso).rate },
        { curBase: currencyCodes[iso], curValue: '810', course: inRubles(1, iso).rate },
      ]),
    ],
  }),

  'GET rest/corp/curr_pair/prime': () => ({
    success: 'true',
    exchangeRateList: foreign.map((baseCurr, index) => {
      // The desk keeps no spread: asking and bidding prices are the same.
      const { rate } = inRubles(1, baseCurr);
      return {
        baseCurr,
        contCurr: 'RUR',
        currAsk: rate,
        currBid: rate,
        cbAvailable: 'true',
        priority: `${index + 1}`,
      };
    }),
  }),

  'POST rest/corp/curr_rate': ({ body, company }) => {
    // The pair in the answer is taken from the conversion, so it names the currencies that the
    // rate belongs to.
    const { base, counter, rate } = convert(1, body.creditCurrIsoCode, body.debitCurrIsoCode);
    const timeExpired = new Date(Date.now() + quoteLife * 1000).toISOString();
    return { clientId: company.id, rate, creditCurrIsoCode: base, debitCurrIsoCode: counter, timeExpired };
  },

  'POST rest/corp/curr_rate/prime': ({ body: { amount, amountCurrency } }) => {
    // 20,000 dollars at 92.5 are 1,850,000 rubles and get a price; 10 dollars are 925 and do not.
    // Being too small is an ordinary answer here, not an error.
    const { amount: rubles, rate } = inRubles(amount, amountCurrency);
    return Number(rubles) < largeDeal
      ? {
          success: 'false',
          direction: 'NO_VALUE',
          userMessage: 'Сумма слишком мала для индивидуального курса',
        }
      : {
          success: 'true',
          direction: 'DIRECT',
          transactionId: `${Date.now()}`,
          activeTime: `${quoteLife}`,
          price: rate,
          amount,
          amountCurrency,
        };
  },

  'GET rest/corp/curr_rate/preferred': ({ query }) => {
    // The same limit as for the individual rate, but a smaller deal is refused with an error.
    // Exactly one million passes.
    if (Number(inRubles(query.get('amount'), query.get('amountCurrency')).amount) < largeDeal) {
      throw new Refusal('5204', 'Льготный курс недоступен');
    }
    return {};
  },

  'POST rest/corp/rate_validity': ({ body }) => ({
    result: `${Number(body.rate) === Number(convert(1, body.creditCurrIsoCode, body.debitCurrIsoCode).rate)}`,
  }),

  'POST rest/corp/commission': ({ body: { amount, amountCurrency } }) => {
    // 1000 dollars at 92.5 are 92,500 rubles, so the commission is 1.00 dollar, or 92.50 in
    // rubles. A large deal gets an answer without either sum.
    const rubles = Number(inRubles(amount, amountCurrency).amount);
    return rubles >= largeDeal
      ? { code: '0' }
      : {
          code: '0',
          commissionAmount: (amount * commissionShare).toFixed(2),
          commissionAmountNatCurr: (rubles * commissionShare).toFixed(2),
        };
  },

  'POST rest/corp/deal_date': ({ body }) => {
    const days = daysToSettle[body.valueDate];
    // Compared with undefined because settlement today is 0 days, which a plain truth test would
    // reject. The date is set to ten in the morning, server time.
    return days === undefined
      ? { code: '1', userMessage: 'Срок расчетов не указан' }
      : { code: '0', date: new Date(inDays(days).setHours(10, 0, 0, 0)).toISOString() };
  },

  'GET rest/corp/ic_deal': ({ company, query }) => {
    // A missing number is looked up as an empty text, finds no policy and ends in the refusal
    // below.
    const policy = policies[query.get('policyNumber') ?? ''];
    if (!policy) {
      throw new Refusal('5205', 'Сделка не найдена');
    }
    // The ruble sum is worked out at the current rate: policy 7001, 25,000 dollars at 92.5, comes
    // to 2,312,500.
    const { amount, rate } = inRubles(policy.amount, policy.buyCurrency);
    return {
      ...policy,
      amountCurrency: policy.buyCurrency,
      sellCurrency: 'RUR',
      calculatedAmount: amount,
      exchangeRate: rate,
      clientName: company.name,
    };
  },
};
