import { ServerRecord } from '@/core/utilities';
import type { ProductBaseModel } from '@/products';
import { AccountStatement } from '../account-statement';
import { FullStatementLine } from './full-statement-line';
import { getTurnovers } from './turnovers';

/** A statement whose lines come in their full form. It has no id to be printed by. */
export class FullAccountStatement extends AccountStatement {
  readonly AccountNumber: string;
  /** What is on the account now. */
  readonly Balance: number;
  /** The sums of the lines that took money out, and of those that brought it in. */
  readonly ExpMoney = this.DebetTurnover;
  readonly RecMoney = this.CreditTurnover;

  constructor(product: ProductBaseModel, record: object) {
    const sent = new ServerRecord(record);
    const lines = sent.list('transactions').map((line) => new FullStatementLine(line, product));
    super(product, {
      Id: '',
      OpeningBalance: sent.number('openingBalance') ?? 0,
      ClosingBalance: sent.number('closingBalance') ?? 0,
      ...getTurnovers(lines),
      Transactions: lines,
    });
    this.AccountNumber = sent.text('accountNumber');
    this.Balance = sent.number('balance') ?? 0;
  }
}
