import { AmountValue, groupByKey, roundTo, sumByCurrency } from '@/core/utilities';
import type { TransactionHistoryItem } from '../items/transaction-history-item';
import type { HistoryListModel } from '../list/history-list-model';
import type { AccountStatement } from '../statements/account-statement';

/** The money of a day or of a period. Each sum has one amount for a currency, rubles first. */
export interface Balances {
  readonly StartAmount: readonly AmountValue[];
  readonly EndAmount: readonly AmountValue[];
  /** The sums of `EndAmount` in rubles, euros and dollars. */
  readonly BasicViewAmount: readonly AmountValue[];
  /** How much the money has grown from the beginning to the end; below 0 if it has shrunk. */
  readonly Balance: readonly AmountValue[];
  /** What came in, and what went out (below 0). */
  readonly BalanceCredit: readonly AmountValue[];
  readonly BalanceDebit: readonly AmountValue[];
}

type CountedList = Pick<HistoryListModel, 'Statements' | 'Items' | 'FlatTransactions' | 'Options'>;

const basicCurrencies = ['RUB', 'EUR', 'USD'];

/** The whole period, as its statements tell it. */
export function getPeriodBalances(statements: readonly AccountStatement[]): Balances {
  const moves = statements.flatMap(({ Product, CreditTurnover, DebetTurnover }) =>
    [CreditTurnover, -DebetTurnover].map((amount) => new AmountValue(amount, Product.Currency)),
  );
  return describe(getOpening(statements), moves, getHeads(statements, 'ClosingBalance'));
}

/**
 * The balances of a list's days, by the days' ids; none without a statement to begin with. They count all that was
 * carried out, but for cash orders; with the option `recalculateAmounts`, the operations and products that show.
 */
export function getDayBalances(list: CountedList): ReadonlyMap<string, Balances> {
  const { recalculateAmounts } = list.Options;
  const items = recalculateAmounts ? list.FlatTransactions : list.Items;
  const statements = list.Statements.filter(
    ({ Product }) => !recalculateAmounts || items.some((item) => item.Product?.Id === Product.Id),
  );
  const isCounted = ({ Complete, DocType }: TransactionHistoryItem) =>
    Complete && (recalculateAmounts || DocType !== 'cash_order');

  const balances = new Map<string, Balances>();
  let start = getOpening(statements);
  for (const { Key, Values } of start.length ? groupByKey(items, ({ Day }) => Day).reverse() : []) {
    const moves = Values.filter(isCounted).flatMap(({ MoneyAmount }) => MoneyAmount ?? []);
    const day = describe(start, moves, total([...start, ...moves]));
    balances.set(Key, day);
    start = day.EndAmount;
  }
  return balances;
}

function describe(
  StartAmount: readonly AmountValue[],
  moves: readonly AmountValue[],
  EndAmount: readonly AmountValue[],
): Balances {
  return {
    StartAmount,
    EndAmount,
    BasicViewAmount: EndAmount.filter(({ Currency }) => basicCurrencies.includes(Currency)),
    Balance: total(moves),
    BalanceCredit: total(moves.filter(({ Amount }) => Amount > 0)),
    BalanceDebit: total(moves.filter(({ Amount }) => Amount < 0)),
  };
}

function getOpening(statements: readonly AccountStatement[]): readonly AmountValue[] {
  return getHeads(statements, 'OpeningBalance');
}

function getHeads(statements: readonly AccountStatement[], key: 'OpeningBalance' | 'ClosingBalance') {
  return total(statements.map((statement) => new AmountValue(statement[key], statement.Product.Currency)));
}

function total(amounts: readonly AmountValue[]): AmountValue[] {
  const place = ({ Currency }: AmountValue) => (Currency === 'RUB' ? '' : Currency);
  return sumByCurrency(amounts)
    .map(({ Amount, Currency }) => new AmountValue(roundTo(Amount, 2), Currency))
    .sort((a, b) => place(a).localeCompare(place(b)));
}
