import { roundTo } from '@/core/utilities';
import type { StatementLine } from '../statement-line';

/** What some lines brought in and what they took out; neither is below 0. */
export function getTurnovers(lines: readonly StatementLine[]) {
  const sum = (incoming: boolean) =>
    lines
      .filter(({ IsIncoming }) => IsIncoming === incoming)
      .reduce((total, { Amount }) => total + Amount, 0);
  return { CreditTurnover: roundTo(sum(true), 2), DebetTurnover: roundTo(sum(false), 2) };
}
