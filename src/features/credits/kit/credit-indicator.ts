import { Component, inject, input } from '@angular/core';
import { map } from 'rxjs';
import { DateUtils } from '@/core/utilities';
import { CreditPayModel, CreditService } from '@/products';
import { RepaidBarComponent } from '@/products/lists';
import { MoneyComponent } from '@/ui/kit';
import { CompanyData } from '@/user';
import { CreditScheduleSummary } from './credit-schedule-summary';

/** The next payment of a credit and how much is paid. Without a schedule it shows nothing. */
@Component({
  selector: 'vn-credit-indicator',
  imports: [MoneyComponent, RepaidBarComponent],
  template: `
    @if (summary.value(); as summary) {
      @let schedule = summary.schedule;
      @if (schedule.NextPlanPays; as next) {
        <p>Дата следующего платежа: {{ dayOf(next) }}</p>
        <p>Сумма: <vn-money class="sum" [amount]="next.Amount" [currency]="schedule.Currency" /></p>
      }
      <vn-repaid-bar [paid]="summary.DiagramPrincipal" />
      <div class="side-by-side text-small">
        <p>Выплачено <vn-money [amount]="schedule.FactPaysTotalAmount" [currency]="schedule.Currency" /></p>
        <p>Осталось <vn-money [amount]="schedule.TotalRest" [currency]="schedule.Currency" /></p>
      </div>
    }
  `,
  host: { class: 'stack stack_close' },
})
export class CreditIndicatorComponent {
  readonly idCredit = input.required<string>();

  private readonly creditService = inject(CreditService);

  protected readonly summary = new CompanyData({
    params: () => this.idCredit(),
    load: (id) =>
      this.creditService
        .getCreditPaymentSchedule(id)
        .pipe(map((schedule) => new CreditScheduleSummary(schedule))),
  });

  protected dayOf({ PayDate }: CreditPayModel): string {
    return DateUtils.toRelativeDayTitle(PayDate, false, true);
  }
}
