/*
 * Decides by a line's type whether a tranche may be claimed, and adds up its overdue sums.
 */
import { roundTo } from '@/core/utilities';
import type { CreditLineModel } from '@/products';

/** Whether a tranche may be claimed under a line. */
export function isCreateCreditTransheClaim(line?: CreditLineModel): boolean {
  // The type is matched by its exact text; any other text, or no line, ends in false.
  switch (line?.CreditLineType) {
    case 'Невозобновляемая':
      return (line.FreeLimit ?? 0) > 0;
    case 'Возобновляемая':
      // A missing date or one already reached gives false.
      return !!line.LastUsedDate && line.LastUsedDate > new Date();
    default:
      return false;
  }
}

/**
 * Missing amounts count as zero, and rounding makes 0.1 + 0.2 exactly 0.3.
 */
export function sumMoney(amounts: readonly (number | undefined)[]): number {
  return roundTo(
    amounts.reduce<number>((sum, amount) => sum + (amount ?? 0), 0),
    2,
  );
}

/** What is overdue under a line. */
export class CreditOutstandingModel {
  /** Principal and interest. */
  readonly ClearAmount: number;
  readonly Fine: number;
  readonly Amount: number;
  readonly IsDebt: boolean;

  /**
   * 100, 20.5 and no fine give an Amount of 120.5, hence a debt.
   */
  constructor({ OutstandingCredit, OutstandingPercent, Fine = 0 }: CreditLineModel) {
    this.ClearAmount = sumMoney([OutstandingCredit, OutstandingPercent]);
    this.Fine = Fine;
    this.Amount = sumMoney([this.ClearAmount, Fine]);
    this.IsDebt = this.Amount > 0;
  }
}
