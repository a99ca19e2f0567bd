import { Component } from '@angular/core';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { creditPageData } from './credit-page-data';
import { CreditPaymentScheduleComponent } from './credit-payment-schedule';

/** The payments of the credit or overdraft `:creditId`. */
@Component({
  selector: 'vn-credit-schedule-page',
  imports: [CreditPaymentScheduleComponent, LoadedComponent, PageComponent],
  template: `
    @let content = data.value();
    <vn-page title="График платежей">
      <vn-loaded
        [data]="data"
        [isEmpty]="!content?.schedule"
        failedTitle="Не удалось загрузить график платежей"
        emptyIcon="schedule"
        [emptyTitle]="content ? 'Платежей не найдено.' : 'Кредит не найден'"
      >
        @if (content && content.schedule) {
          <credit-payment-schedule
            [paymentSchedule]="content.schedule"
            [isOutstanding]="content.credit.Model.IsOutstanding"
          />
        }
      </vn-loaded>
    </vn-page>
  `,
})
export class CreditSchedulePage {
  protected readonly data = creditPageData({ schedule: 'required' });
}
