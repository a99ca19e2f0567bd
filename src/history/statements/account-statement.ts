import { ServerRecord } from '@/core/utilities';
import type { ProductBaseModel } from '@/products';
import type { DateRange } from '@/ui/forms';
import { StatementLine } from './statement-line';

export interface StatementValues {
  /** The bank prints a statement by its id. It has none for an account without a statement. */
  readonly Id: string;
  readonly OpeningBalance: number;
  readonly ClosingBalance: number;
  readonly CreditTurnover: number;
  readonly DebetTurnover: number;
  readonly Transactions: readonly StatementLine[];
  /** Why the bank didn't give it, or not all of it. */
  readonly ErrorText?: string;
  readonly DateRange?: DateRange;
  /** The statements for shorter periods of which it is made. */
  readonly Parts?: readonly AccountStatement[];
}

/** The statement of one account over a period. */
export class AccountStatement implements StatementValues {
  readonly Id!: string;
  readonly OpeningBalance!: number;
  readonly ClosingBalance!: number;
  readonly CreditTurnover!: number;
  readonly DebetTurnover!: number;
  readonly Transactions!: readonly StatementLine[];
  readonly ErrorText?: string;
  readonly DateRange?: DateRange;
  readonly Parts?: readonly AccountStatement[];

  protected constructor(
    readonly Product: ProductBaseModel,
    values: StatementValues,
  ) {
    Object.assign(this, values);
  }

  /** Without a record the account has no statement, or the bank says in an error text why it doesn't give it. */
  static fromDto(
    product: ProductBaseModel,
    record?: object,
    { errorText, dateRange }: { errorText?: string; dateRange?: DateRange } = {},
  ): AccountStatement {
    const sent = new ServerRecord(record);
    return new AccountStatement(product, {
      Id: sent.text('id'),
      OpeningBalance: sent.number('head_opening_balance') ?? 0,
      ClosingBalance: sent.number('head_closing_balance') ?? 0,
      CreditTurnover: sent.number('head_credit_turnover') ?? 0,
      DebetTurnover: sent.number('head_debet_turnover') ?? 0,
      Transactions: sent.list('lines').map((line) => new StatementLine(line, product)),
      // One text stands for all accounts of the answer: those whose statement came are none of its business.
      ErrorText: (!sent.text('id') && errorText) || undefined,
      DateRange: dateRange,
    });
  }

  /** One statement of an account's statements for consecutive periods, which stay as they are. */
  static join(parts: readonly AccountStatement[]): AccountStatement {
    // A piece for which the bank has no statement says nothing about the balance.
    const made = parts.filter(({ Id }) => Id);
    const [first = parts[0]] = made;
    const sum = (key: 'CreditTurnover' | 'DebetTurnover') =>
      parts.reduce((total, part) => total + part[key], 0);
    return new AccountStatement(first.Product, {
      Id: first.Id,
      OpeningBalance: first.OpeningBalance,
      ClosingBalance: (made.at(-1) ?? first).ClosingBalance,
      CreditTurnover: sum('CreditTurnover'),
      DebetTurnover: sum('DebetTurnover'),
      // A line stands in one piece only, and a bank may number the lines of each piece anew.
      Transactions: parts.flatMap(({ Transactions }) => Transactions),
      ErrorText: parts.find(({ ErrorText }) => ErrorText)?.ErrorText,
      Parts: parts,
    });
  }

  /** This statement, with what an earlier one knew of the periods that the bank keeps back now. */
  completeFrom(earlier: AccountStatement): AccountStatement {
    const known = new Map((earlier.Parts ?? [earlier]).map((part) => [`${part.DateRange}`, part]));
    return AccountStatement.join(
      (this.Parts ?? [this]).map((part) => {
        const { ErrorText } = part;
        return (ErrorText && known.get(`${part.DateRange}`)?.copy({ ErrorText })) || part;
      }),
    );
  }

  copy(changes: Partial<StatementValues> = {}): AccountStatement {
    return new AccountStatement(this.Product, { ...this, Transactions: [...this.Transactions], ...changes });
  }
}
