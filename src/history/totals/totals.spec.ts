/*
 * Checks the balances of days and of periods, the wording of a selection and the print order. The
 * helpers build operations either from a statement line or from a document, because the two are
 * counted by different signs of having been carried out. Sums are compared as text such as "1000
 * RUB,10 USD", which also pins down the order of currencies.
 */
import { BuiltInConfig, applySettings } from '@/core/settings';
import type { AmountValue } from '@/core/utilities';
import { MoneyDocumentModel } from '@/documents';
import type { DocumentType } from '@/documents';
import { AccountModel } from '@/products';
import { DateRange } from '@/ui/forms';
import { TransactionHistoryItem } from '../items/transaction-history-item';
import { HistoryMergeItem } from '../merge/history-merge-item';
import { AccountStatement } from '../statements/account-statement';
import { StatementLine } from '../statements/statement-line';
import { getDayBalances, getPeriodBalances } from './balances';
import { getPrintItems } from './print-order';
import { getSelectionTotals } from './selection-totals';

/**
 * Accounts are given 'RUR', while the expected sums say RUB.
 */
const [rubles, dollars] = ['RUR', 'USD'].map((currency) => new AccountModel({ id: currency, currency }));

beforeEach(() => applySettings(BuiltInConfig));

/**
 * The sign of `amount` also sets the debit flag. `day` must be a single digit, as the date already
 * holds the leading zero.
 */
function line(day: number, amount: number, account = rubles): TransactionHistoryItem {
  const record = { amount, line_is_debet: amount < 0 ? '1' : '0', line_value_date: `2026-11-0${day}` };
  return new TransactionHistoryItem(
    new HistoryMergeItem(undefined, new StatementLine(record, account), account),
  );
}

/**
 * The amount is given without a sign, yet a payment counts as money going out: 300 here is -300 in
 * the balances.
 */
function payment(day: number, amount: number, status: string, kind: DocumentType = 'doc_platpor') {
  const document = new MoneyDocumentModel('qorsaul', kind);
  document.fromDto({ docDate: `2026-11-0${day}`, amount, status });
  return new TransactionHistoryItem(new HistoryMergeItem(document, undefined, rubles));
}

const write = (sums: readonly AmountValue[]) =>
  sums.map(({ Amount, Currency }) => `${Amount} ${Currency}`).join();

describe('the balances of days', () => {
  // Dollars come first on purpose: the expected sums still begin with rubles.
  const Statements = [
    AccountStatement.fromDto(dollars, { head_opening_balance: 10 }),
    AccountStatement.fromDto(rubles, { head_opening_balance: 1000 }),
  ];

  /** For each day, oldest first: opening, received, paid, closing. */
  function days(given: Partial<Parameters<typeof getDayBalances>[0]>, recalculateAmounts = false) {
    const Options = { dateRange: new DateRange(), docParams: [], recalculateAmounts };
    // `given` is spread last, so a test replaces only the lists it is about.
    const balances = getDayBalances({ Statements, Items: [], FlatTransactions: [], Options, ...given });
    return [...balances.values()].map((day) =>
      [day.StartAmount, day.BalanceCredit, day.BalanceDebit, day.EndAmount].map(write),
    );
  }

  // Items stand newest first, because `getDayBalances` reverses the groups of days. On day 1 the
  // cash order is passed over and 1000 + 500.1 - 200.2 gives 1299.9. The payment of day 2 is not
  // carried out, so that day has no moves but still gets an entry with the sums carried over.
  it('follow each other, and count what was carried out in its own currency', () => {
    const Items = [
      payment(2, 100, 'for_send'),
      payment(1, 300, 'end', 'cash_order'),
      line(1, 500.1),
      line(1, -200.2),
      line(1, 5, dollars),
    ];
    expect(days({ Items })).toEqual([
      ['1000 RUB,10 USD', '500.1 RUB,5 USD', '-200.2 RUB', '1299.9 RUB,15 USD'],
      ['1299.9 RUB,15 USD', '', '', '1299.9 RUB,15 USD'],
    ]);
    expect(days({ Items, Statements: [] })).toEqual([]);
  });

  // No dollar operation shows, so the dollar statement drops out of the opening sum. The cash
  // order now counts: 1000 - 300 = 700.
  it('count only what shows when they are recalculated', () => {
    const FlatTransactions = [payment(1, 300, 'end', 'cash_order')];
    expect(days({ FlatTransactions }, true)).toEqual([['1000 RUB', '', '-300 RUB', '700 RUB']]);
  });
});

// The first case adds up to 1500.4, told as 1500. The second drops the sign before rounding, so
// -10.5 becomes 11, where rounding the negative number would give 10. It is not "all", since the
// list has two outgoing operations when both currencies are counted together.
it.each([
  [[0, 1, 2], ['Выбраны все 3 приходных документа на сумму 1500 RUB']],
  [[3], ['Выбран 1 расходный документ на сумму 11 RUB']],
  [
    [0, 1, 4],
    ['Выбрано 2 приходных документа на сумму 1001 RUB', 'Выбран 1 расходный документ на сумму 7 USD'],
  ],
])('tells the selection %j in words', (chosen, expected) => {
  const all = [line(1, 500.4), line(1, 500.3), line(1, 499.7), line(1, -10.5), line(1, -7, dollars)];
  const { InscriptionDocuments } = getSelectionTotals(
    chosen.map((index) => all[index]),
    all,
  );
  expect(
    InscriptionDocuments.map((told) => `${told.selectPhrase}${told.sumPhrase} ${told.currency}`),
  ).toEqual(expected);
});

// The second piece opens at 1300, where the first closes (1000 + 500 - 200). Joined, they keep the
// opening 1000, add the debits up to 250 and close at 1250.
it('takes the balances of a period from the ends of its statements, whatever pieces they came in', () => {
  const piece = (account: AccountModel, opening: number, credit: number, debit: number) =>
    AccountStatement.fromDto(account, {
      id: '1',
      head_opening_balance: opening,
      head_credit_turnover: credit,
      head_debet_turnover: debit,
      head_closing_balance: opening + credit - debit,
    });
  const joined = AccountStatement.join([piece(rubles, 1000, 500, 200), piece(rubles, 1300, 0, 50)]);
  const { StartAmount, BalanceCredit, BalanceDebit, Balance, EndAmount } = getPeriodBalances([
    piece(dollars, 10, 5, 0),
    joined,
  ]);
  expect([StartAmount, BalanceCredit, BalanceDebit, Balance, EndAmount].map(write)).toEqual([
    '1000 RUB,10 USD',
    '500 RUB,5 USD',
    '-250 RUB',
    '250 RUB,5 USD',
    '1250 RUB,15 USD',
  ]);
});

// The planned payment is dated the 9th but was created on the 2nd, so it belongs between the lines
// of the 1st and the 3rd.
it('prints operations in the order in which they were made, not in that of their days', () => {
  const planned = new MoneyDocumentModel('qorsaul', 'doc_platpor');
  planned.fromDto({ docDate: '2026-11-09', createStamp: '2026-11-02T10:00:00', amount: 2 });
  const items = [new TransactionHistoryItem(new HistoryMergeItem(planned)), line(3, -3), line(1, -1)];
  expect(getPrintItems(items).map(({ Amount }) => Amount)).toEqual([-1, -2, -3]);
  expect(getPrintItems(items, 'desc').map(({ Amount }) => Amount)).toEqual([-3, -2, -1]);
});
