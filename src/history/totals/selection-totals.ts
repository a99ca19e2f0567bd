import { AmountValue, pluralForm, roundTo, sumByCurrency } from '@/core/utilities';
import type { TransactionHistoryItem } from '../items/transaction-history-item';

/** The selected operations of one direction and currency. */
export interface SelectedSum {
  /** The sum without a sign, for money that goes out, too. */
  readonly Amount: number;
  readonly Currency: string;
  readonly Count: number;
}

export interface SelectionTotals {
  readonly Income: readonly SelectedSum[];
  readonly Outcome: readonly SelectedSum[];
  /** Each sum in words: "Выбраны все 3 приходных документа на сумму ", 1500, "RUB". */
  readonly InscriptionDocuments: readonly { selectPhrase: string; sumPhrase: number; currency: string }[];
  /** A request to the bank is among them; then there are no sums. */
  readonly HasOrders: boolean;
}

/** What the selected operations of a list add up to. */
export function getSelectionTotals(
  selected: readonly TransactionHistoryItem[],
  all: readonly TransactionHistoryItem[],
): SelectionTotals {
  const HasOrders = selected.some(({ Model }) => Model?.IsOrder);
  const [Income, Outcome] = [true, false].map((incoming) =>
    HasOrders ? [] : addUp(getAmounts(selected, incoming)),
  );
  const inWords = (sums: readonly SelectedSum[], incoming: boolean) =>
    sums.map(({ Amount, Currency, Count }) => ({
      selectPhrase: `${describeCount(Count, Count === getAmounts(all, incoming).length, incoming)} на сумму `,
      sumPhrase: Math.round(Amount),
      currency: Currency,
    }));
  return {
    Income,
    Outcome,
    HasOrders,
    InscriptionDocuments: [...inWords(Income, true), ...inWords(Outcome, false)],
  };
}

function getAmounts(items: readonly TransactionHistoryItem[], incoming: boolean): AmountValue[] {
  return items
    .flatMap(({ MoneyAmount }) => MoneyAmount ?? [])
    .filter(({ Amount }) => (incoming ? Amount > 0 : Amount < 0));
}

function addUp(amounts: readonly AmountValue[]): SelectedSum[] {
  return sumByCurrency(amounts).map(({ Amount, Currency }) => ({
    Amount: roundTo(Math.abs(Amount), 2),
    Currency,
    Count: amounts.filter((amount) => amount.isSameCurrency(Currency)).length,
  }));
}

function describeCount(count: number, areAll: boolean, incoming: boolean): string {
  return [
    areAll && count > 1 ? 'Выбраны все' : pluralForm(count, ['Выбран', 'Выбрано', 'Выбрано']),
    count,
    pluralForm(
      count,
      incoming ? ['приходный', 'приходных', 'приходных'] : ['расходный', 'расходных', 'расходных'],
    ),
    pluralForm(count, ['документ', 'документа', 'документов']),
  ].join(' ');
}
