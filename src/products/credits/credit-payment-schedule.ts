import { Component, computed, input, signal } from '@angular/core';
import { groupByKey } from '@/core/utilities';
import { AccordionItemComponent, EmptyListComponent } from '@/ui/kit';
import { CreditPaymentScheduleTableComponent } from './credit-payment-schedule-table';
import { CreditPayKind } from './credit-schedule-model';
import type { CreditScheduleModel, PayPeriod } from './credit-schedule-model';

/** A credit's payments year by year. The year of the next one is open. */
@Component({
  selector: 'credit-payment-schedule',
  imports: [AccordionItemComponent, CreditPaymentScheduleTableComponent, EmptyListComponent],
  template: `
    @for (year of years(); track year.caption) {
      <accordion-item class="card accordion-item_rows" [Title]="year.caption" [Show]="year.hasNext">
        <credit-payment-schedule-table
          [model]="year.pays"
          [currency]="paymentSchedule().Currency"
          [isOutstanding]="isOutstanding()"
          [(opened)]="opened"
        />
      </accordion-item>
    } @empty {
      <empty-list class="card" icon="schedule" title="Платежей не найдено." />
    }
  `,
  styles: `
    accordion-item {
      overflow: hidden;
    }
  `,
  host: { class: 'stack stack_close' },
})
export class CreditPaymentScheduleComponent {
  readonly paymentSchedule = input.required<CreditScheduleModel>();
  readonly isOutstanding = input(false);
  /** The contract's whole term, unless it is given. */
  readonly period = input<PayPeriod>();

  protected readonly opened = signal<ReadonlySet<string>>(new Set());
  protected readonly years = computed(() =>
    groupByKey(this.paymentSchedule().getPays(this.period()), ({ PayDate }) => PayDate?.getFullYear()).map(
      ({ Key, Values: pays }) => ({
        caption: `${Key}`,
        pays,
        hasNext: pays.some(({ Type }) => Type === CreditPayKind.Next),
      }),
    ),
  );
}
