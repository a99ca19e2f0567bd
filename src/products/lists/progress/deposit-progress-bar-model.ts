import { startOfDay } from 'date-fns';
import { DateUtils } from '@/core/utilities';
import type { ProductDepositModel } from '../../models/product-deposit-model';

/** How far a deposit's term has run. */
export class DepositProgressBarModel {
  /** From 0 to 100. */
  readonly ProcDays: number;
  /** "Осталось" and "45 дней"; absent for a deposit without an end. */
  readonly EndPeriod?: { readonly Title: string; readonly Time: string };

  constructor(deposit: ProductDepositModel, now = new Date()) {
    const [begin, end] = [deposit.BeginDate ?? deposit.OpenDate, deposit.EndDate ?? deposit.CloseDate];
    const term = begin && end ? DateUtils.dayDifference(end, begin) : 0;
    const share = begin && term > 0 ? DateUtils.dayDifference(now, begin) / term : 0;
    this.ProcDays = Math.min(Math.max(share * 100, 0), 100);
    this.EndPeriod = end && DateUtils.remainingTime(startOfDay(now), end);
  }
}
