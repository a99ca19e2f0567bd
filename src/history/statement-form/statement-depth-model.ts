import { subDays } from 'date-fns';
import type { RangePreset } from '@/ui/forms';
import type { StatementSetupEntry } from '../statements/statement-service';

/** How far back the bank gives statements. */
export class StatementDepthModel {
  /** How many days back a statement may reach; absent when there is no limit. */
  readonly MaxDepth?: number;

  constructor(setup: readonly StatementSetupEntry[] = []) {
    const days = Number(setup.find(({ name }) => name === 'DOC_DATE_DEPTH')?.value[0]);
    if (Number.isFinite(days) && days > 0) {
      // The bank counts today as one of the days.
      this.MaxDepth = Math.max(days - 1, 1);
    }
  }

  /** The first day of which the bank gives a statement today. */
  get MinDate(): Date | undefined {
    return this.MaxDepth ? subDays(new Date(), this.MaxDepth) : undefined;
  }

  /** Whether a statement may begin where this period does. */
  filterDateRanges({ value }: Pick<RangePreset, 'value'>): boolean {
    return !this.MinDate || value.start > this.MinDate;
  }
}
