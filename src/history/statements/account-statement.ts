import { ServerRecord, uniqueBy } from '@/core/utilities';
import type { ProductBaseModel } from '@/products';
import { StatementLine } from './statement-line';

export interface StatementValues {
  /** The bank prints a statement by its id. It has none for an account without a statement. */
  readonly Id: string;
  readonly OpeningBalance: number;
  readonly ClosingBalance: number;
  readonly CreditTurnover: number;
  readonly DebetTurnover: number;
  readonly Transactions: readonly StatementLine[];
  /** Why there is none. */
  readonly ErrorText?: string;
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

  protected constructor(
    readonly Product: ProductBaseModel,
    values: StatementValues,
  ) {
    Object.assign(this, values);
  }

  /** Without a record the account has no statement. */
  static fromDto(product: ProductBaseModel, record?: object, errorText?: string): AccountStatement {
    const sent = new ServerRecord(record);
    return new AccountStatement(product, {
      Id: sent.text('id'),
      OpeningBalance: sent.number('head_opening_balance') ?? 0,
      ClosingBalance: sent.number('head_closing_balance') ?? 0,
      CreditTurnover: sent.number('head_credit_turnover') ?? 0,
      DebetTurnover: sent.number('head_debet_turnover') ?? 0,
      Transactions: sent.list('lines').map((line) => new StatementLine(line, product)),
      ErrorText: errorText || undefined,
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
      Transactions: uniqueBy(
        parts.flatMap(({ Transactions }) => Transactions),
        ({ Id }) => Id,
      ),
    });
  }

  /** This statement with the lines that only another one of the account has. */
  withLinesOf(other: AccountStatement): AccountStatement {
    const Transactions = uniqueBy([...other.Transactions, ...this.Transactions], ({ Id }) => Id);
    return this.copy({ Transactions });
  }

  copy(changes: Partial<StatementValues> = {}): AccountStatement {
    return new AccountStatement(this.Product, { ...this, Transactions: [...this.Transactions], ...changes });
  }
}
