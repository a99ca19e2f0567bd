/*
 * Checks how a full statement is read and how it is split into days, using one statement that both
 * tests share and neither changes. Its two lines mix text and numbers for the same fields, since
 * both have to be understood.
 */
import { BuiltInConfig, applySettings } from '@/core/settings';
import { AccountModel } from '@/products';
import { DateRange } from '@/ui/forms';
import { TransactionHistoryItem } from '../../items/transaction-history-item';
import { HistoryMergeItem } from '../../merge/history-merge-item';
import { FullAccountStatement } from './full-statement';
import { splitStatement } from './split-statement';

const statement = new FullAccountStatement(new AccountModel({ id: '1', currency: 'RUR' }), {
  openingBalance: '100',
  transactions: [
    {
      id: 1,
      amount: '50.1',
      charType: '0',
      ownerName: 'ООО "Сад"',
      executeDateBank: '2026-11-01',
      tax: { cbcCode: 182 },
    },
    {
      id: 2,
      amount: 20,
      charType: 1,
      counterpartName: 'Банк',
      operationDate: '2026-11-02',
      executeDateBank: '2026-11-03',
      pos: { name: 'Кофейня', coordinates: { latitude: '55.7', longitude: 37.6 } },
    },
  ],
});

// The shop's name from the card details wins over the counterpart's name, which here is the bank
// and remains only as the title.
it('reads the full form of a statement, and names a payment by card after its shop', () => {
  applySettings(BuiltInConfig);
  expect(statement).toMatchObject({
    RecMoney: 50.1,
    ExpMoney: 20,
    Transactions: [
      { DeltaBalance: 50.1, Payer: { Name: 'ООО "Сад"' }, Tax: { CbcCode: '182' } },
      { DeltaBalance: -20, DocDate: new Date(2026, 10, 2), Pos: { Coordinates: { Latitude: 55.7 } } },
    ],
  });
  const paid = new TransactionHistoryItem(new HistoryMergeItem(undefined, statement.Transactions[1]));
  expect([paid.ContragentName, paid.Title]).toEqual(['Кофейня', 'Банк']);
});

// The day of execution decides where a line goes: the payment of 2 November is executed on the
// 3rd, so the middle day is empty and keeps 150.1. The last day closes with 150.1 - 20 = 130.1.
it('carries the balance from day to day when a statement is split', () => {
  const days = splitStatement(statement, new DateRange({ from: '2026-11-01', to: '2026-11-03' }));
  expect(
    days.map(({ statement: day }) => [day.OpeningBalance, day.Transactions.length, day.ClosingBalance]),
  ).toEqual([
    [100, 1, 150.1],
    [150.1, 0, 150.1],
    [150.1, 1, 130.1],
  ]);
});
