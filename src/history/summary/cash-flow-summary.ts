import { AmountValue, DateUtils, roundTo } from '@/core/utilities';
import { MoneyDocumentModel } from '@/documents';
import type { ProductBaseModel } from '@/products';
import type { DocumentsWithStatements } from '../merge/documents-with-statements';

/** How the money of one product moved over a period, in its currency. */
export class CashFlowSummary {
  /** The money on the product now. */
  readonly Current: AmountValue;
  readonly Income: AmountValue;
  /** All that went out in the period, as a number below 0. */
  readonly Outcome: AmountValue;
  /** "За ноябрь": the month in which the period begins. */
  readonly DateRange: string;
  /** The documents that wait for a signature. */
  readonly NotSignedCount: number;
  readonly NotSignedAmount: AmountValue;

  constructor(
    history: DocumentsWithStatements,
    readonly Product: ProductBaseModel | undefined = history.Products.at(0),
  ) {
    const statement = history.Statements.at(0);
    const currency = (Product ?? statement?.Product)?.Currency || 'RUR';
    const total = (amounts: readonly number[]) => {
      const sum = amounts.reduce((before, amount) => before + amount, 0);
      return new AmountValue(roundTo(sum, 2), currency);
    };
    const changes = history.Items.flatMap(({ Transaction }) => Transaction?.DeltaBalance ?? []);
    const unsigned = history.Items.filter(({ Document }) => Document?.Status?.ForSign).map(({ Document }) =>
      Document instanceof MoneyDocumentModel ? Math.abs(Document.Amount ?? 0) : 0,
    );
    const month = (history.DateRange.From ?? new Date()).getMonth();

    this.Current = total([(Product ? Product.Balance : statement?.ClosingBalance) ?? 0]);
    this.Income = total(changes.filter((change) => change > 0));
    this.Outcome = total(changes.filter((change) => change < 0));
    this.DateRange = `За ${DateUtils.monthNames[month].toLowerCase()}`;
    this.NotSignedCount = unsigned.length;
    this.NotSignedAmount = total(unsigned);
  }
}
