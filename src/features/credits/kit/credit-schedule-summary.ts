import { computed } from '@angular/core';
import { getDaysInMonth, max, min, subMonths } from 'date-fns';
import { pluralForm } from '@/core/utilities';
import { CreditPayKind, CreditScheduleModel } from '@/products';
import { percentOf } from '@/products/credits';
import { DateRange, DateRangeFormModel } from '@/ui/forms';

/** A schedule in figures: a ring for the days to the next payment, the shares paid, and the payments of a period. */
export class CreditScheduleSummary {
  readonly NextPlanPaysDayCount: number;
  readonly DiagramRadius = 59;
  readonly StrokeDasharray = 2 * Math.PI * this.DiagramRadius;
  readonly StrokeDashoffset: number;
  /** The shares of the interest and of what is paid, as widths. */
  readonly DiagramPercent: string;
  readonly DiagramPrincipal: string;

  readonly DateRange: DateRangeFormModel;
  readonly period = computed(() => this.DateRange.dateRange.CurrentValue ?? undefined);
  readonly CounterFactPaysText = computed(() => countPays(this.pays().length - this.planned().length));
  readonly CounterPlanPaysText = computed(() => countPays(this.planned().length));
  /** The next payment lies within the period. */
  readonly ShowNextPlanPays = computed(() =>
    this.planned().some(({ PayDate }) => Number(PayDate) === Number(this.schedule.NextPlanPays?.PayDate)),
  );

  private readonly pays = computed(() => this.schedule.getPays(this.period()));
  private readonly planned = computed(() => this.pays().filter(({ Type }) => Type !== CreditPayKind.Fact));

  constructor(
    readonly schedule: CreditScheduleModel,
    now = new Date(),
  ) {
    const { NextPlanPays, TotalPayPercent, TotalRest, FactPaysTotalAmount } = schedule;
    this.NextPlanPaysDayCount = Math.round(Math.max(0, +(NextPlanPays?.PayDate ?? now) - +now) / 86_400_000);
    const share = Math.min(this.NextPlanPaysDayCount / getDaysInMonth(subMonths(now, 1)), 1);
    this.StrokeDashoffset = (1 - share) * this.StrokeDasharray;
    this.DiagramPercent = `${percentOf(TotalPayPercent, TotalRest + TotalPayPercent)}%`;
    this.DiagramPrincipal = `${percentOf(FactPaysTotalAmount, TotalRest + FactPaysTotalAmount)}%`;
    const { From, To } = this.wholeTerm();
    this.DateRange = new DateRangeFormModel(From, To, { label: 'Период' });
  }

  DropFilter(): void {
    this.DateRange.dateRange.setValue(this.wholeTerm());
  }

  /** The contract's term and all its payments: one may be due after the end, or the contract names none. */
  private wholeTerm(): DateRange {
    const { CredContrBegDate, CredContrEndDate } = this.schedule;
    const pays = this.schedule.getPays().map(({ PayDate }) => PayDate);
    const days = [CredContrBegDate, CredContrEndDate, ...pays].filter((day) => day !== undefined);
    return new DateRange(days.length ? { from: min(days), to: max(days) } : {});
  }
}

function countPays(count: number): string {
  return `${count} ${pluralForm(count, ['платёж', 'платежа', 'платежей'])}`;
}
