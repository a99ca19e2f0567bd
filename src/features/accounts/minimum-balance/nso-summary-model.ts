/*
 * Adds up the balances held under the agreements, sets the sum against the account's planned
 * balance and derives the two shares of a bar. Everything is worked out once in the constructor,
 * so a change in the account or the agreements needs a new instance. Operations are optional, and
 * without them there is no history.
 */
import { roundTo } from '@/core/utilities';
import type { AccountModel } from '@/products';
import { AccountOperationGroups } from './account-operation-groups';
import type { NsoAgreementModel } from './nso-agreement-model';
import type { NsoOperationModel } from './nso-operation-model';

/** How much of an account's planned balance has to stay on it, and how much is free. */
export class NsoSummaryModel {
  readonly AccAmount: number;
  readonly Currency: string;
  readonly Amount: number;
  readonly DiffAmount: number;
  /** The two parts of a bar, in percent. */
  readonly CssStyles: Readonly<Record<`${'Amount' | 'DiffAmount'}${'Width' | 'Height'}`, string>>;
  readonly NsoHistoryModel?: AccountOperationGroups;

  constructor(
    readonly Contracts: readonly NsoAgreementModel[],
    account: AccountModel,
    operations?: readonly NsoOperationModel[],
  ) {
    this.AccAmount = account.PlanBalance ?? 0;
    this.Currency = account.Currency;
    // Rounding to two places removes the drift of binary fractions, as in 0.1 + 0.2.
    this.Amount = roundTo(
      Contracts.reduce((sum, { Balance = 0 }) => sum + Balance, 0),
      2,
    );
    // Goes below zero when more is bound than the account holds: 100 − 150 gives −50.
    this.DiffAmount = roundTo(this.AccAmount - this.Amount, 2);
    this.NsoHistoryModel = operations && new AccountOperationGroups(operations, this.Currency);

    const percent = boundPercent(this.Amount, this.AccAmount);
    // The free part is the remainder, so the two add up to 100: 50 bound of 150 gives 33.3% and
    // 66.7%.
    const [bound, free] = [`${percent}%`, `${roundTo(100 - percent, 1)}%`];
    this.CssStyles = {
      AmountWidth: bound,
      AmountHeight: bound,
      DiffAmountWidth: free,
      DiffAmountHeight: free,
    };
  }
}

/**
 * The order of the checks keeps the division away from a zero or negative balance: with nothing
 * bound the result is 0 even on an empty account, and a positive sum that reaches the balance
 * gives 100.
 */
function boundPercent(bound: number, balance: number): number {
  if (bound <= 0) {
    return 0;
  }
  return bound >= balance ? 100 : roundTo((bound / balance) * 100, 1);
}
