import type { Handler, Routes } from '../core/area.ts';
import { daysAgo, inDays, isoDay } from '../core/days.ts';
import { Accounts } from '../products/accounts.ts';

const terms = [
  { currCode: '810', minAmount: 100_000, minDays: 7, maxDays: 365, rate: 11.5 },
  { currCode: '156', minAmount: 50_000, minDays: 31, maxDays: 365, rate: 2 },
];

/** The one company that has an agreement; it is on its first account. */
const holder = '1001';

const termsFor = (query: URLSearchParams) =>
  terms.filter(({ currCode }) => currCode === query.get('curr_code'));

export const minimumBalanceTerms: Record<string, Handler> = {
  nso_condition: ({ query }) => termsFor(query),
  nso_rate: ({ query }) => {
    const [amount, days] = [Number(query.get('amount')), Number(query.get('days'))];
    return termsFor(query)
      .filter(({ minAmount, minDays, maxDays }) => amount >= minAmount && days >= minDays && days <= maxDays)
      .map(({ rate }) => ({ rate: `${rate}` }));
  },
};

/** The app asks these only when its settings name the paths. */
export const minimumBalanceRoutes: Routes = {
  'GET rest/corp/nso/contracts': ({ company }) => ({
    nso:
      company.id === holder
        ? {
            id: '7101',
            contractNumber: 'НСО-118',
            balance: '250000.00',
            minimumAmount: '250000.00',
            currencyCode: '810',
            interestRate: '11.5',
            beginDate: isoDay(daysAgo(40)),
            endDate: isoDay(inDays(50)),
          }
        : [],
  }),

  'GET rest/corp/nso/operations': ({ bank, company, query }) => {
    const accounts = bank.get(Accounts);
    const account = accounts.find(company.id, query.get('accountNumber'));
    const operations = [
      { amount: '250000.00', currCode: '810', operationDate: isoDay(daysAgo(40)), operationType: '1' },
      { amount: '2363.01', currCode: '810', operationDate: isoDay(daysAgo(10)), operationType: '3' },
    ];
    const isHeld = account === accounts.accounts.find(({ companyId }) => companyId === holder);
    return { opearations: isHeld ? operations : [] };
  },
};
