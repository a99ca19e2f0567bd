/*
 * Cuts a statement into days by walking through the period in order and carrying a running balance
 * from one day to the next.
 */
import { roundTo } from '@/core/utilities';
import type { DateRange } from '@/ui/forms';
import type { AccountStatement } from '../account-statement';
import { getTurnovers } from './turnovers';

/** One statement for each day of its period; each opens with what the day before closed with. */
export function splitStatement(
  statement: AccountStatement,
  period: DateRange,
): { day: DateRange; statement: AccountStatement }[] {
  let balance = statement.OpeningBalance;
  return period.getDailyRanges().map((day) => {
    // A line without a day of execution falls into none of the days and doesn't move the balance.
    const Transactions = statement.Transactions.filter(
      ({ ExecuteDateBank }) => ExecuteDateBank && day.isInRange(ExecuteDateBank),
    );
    const turnovers = getTurnovers(Transactions);
    // Taken before the balance moves on. With 100 at the start and 50.1 coming in, the day opens
    // with 100 and the next one with 150.1.
    const OpeningBalance = balance;
    // Rounding on each day keeps the small errors of binary fractions from adding up over a long
    // period.
    balance = roundTo(balance + turnovers.CreditTurnover - turnovers.DebetTurnover, 2);
    return {
      day,
      statement: statement.copy({
        Id: '',
        OpeningBalance,
        ClosingBalance: balance,
        Transactions,
        ...turnovers,
      }),
    };
  });
}
