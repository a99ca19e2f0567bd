/*
 * Checks the date texts of one shared credit in both of its forms, the described record and the
 * next payment.
 */
import { CreditInformation } from '../models/credit-information';
import { CreditNextPaymentModel, describeCredit } from './credit-details-model';

// Months count from 0, so today is 26 December 2026. That makes nextPaymentTerm "сегодня" and
// leaves the year out of "15 марта" but not out of 2028.
beforeEach(() => vi.useFakeTimers({ now: new Date(2026, 11, 26, 15) }));
afterEach(() => vi.useRealTimers());

const credit = new CreditInformation({
  amount: '1500000',
  openDate: '2026-03-15',
  endDate: '2028-03-15',
  nextPaymentTerm: '2026-12-26',
  nextPayDate: '2027-01-05',
  nextPaymentAmount: 1000,
});

it('writes the dates of a credit as people say them', () => {
  expect(describeCredit(credit)).toMatchObject({
    Amount: 1_500_000,
    OpenDate: '15 марта',
    EndDate: '15 марта 2028',
    NextPaymentTerm: 'сегодня',
    NextPaymentDate: '26.12',
    NextPayDate: '05.01',
  });
});

it('names the next payment in the currency of the credit', () => {
  expect(new CreditNextPaymentModel(credit, 'USD')).toMatchObject({
    Amount: { Amount: 1000, Currency: 'USD' },
    NextDate: '05.01.2027',
  });
});
