import { Component, computed } from '@angular/core';
import { pluralForm } from '@/core/utilities';
import { HistoryMainActionComponent } from '@/history/views';
import { ContentMenuComponent } from '@/ui/dialogs';
import {
  AlertAccordionComponent,
  AlertComponent,
  LongListComponent,
  LongListRowDirective,
  MoneyComponent,
  UiButtonComponent,
} from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { PayrollPaymentNoticeComponent } from './payroll-payment-notice';
import { PayrollStatusComponent } from './payroll-status';
import { PayrollViewPageBase } from './payroll-view-page-base';

/** A payroll with all its lines. */
@Component({
  selector: 'salary-project-payroll-info',
  imports: [
    AlertAccordionComponent,
    AlertComponent,
    ContentMenuComponent,
    HistoryMainActionComponent,
    LoadedComponent,
    LongListComponent,
    LongListRowDirective,
    MoneyComponent,
    PageComponent,
    PayrollPaymentNoticeComponent,
    PayrollStatusComponent,
    UiButtonComponent,
  ],
  templateUrl: './payroll-info-page.html',
  styles: `
    p {
      overflow-wrap: anywhere;
    }
    .row > .row__text {
      flex-basis: 11rem;
    }
  `,
})
export class PayrollInfoPage extends PayrollViewPageBase {
  protected readonly headCount = computed(() => {
    const count = this.data.value()?.EmployeesCount ?? 0;
    return `${count} ${pluralForm(count, ['человек', 'человека', 'человек'])}`;
  });
  /** The bank may refuse a part of a payroll that counts as carried out. */
  protected readonly refusedOrders = computed(
    () => this.data.value()?.Model.Platpors.filter(({ DeclineInfo }) => DeclineInfo) ?? [],
  );
  /** Rows stay where they are when the payroll is read anew. */
  protected readonly lines = computed(() => this.data.value()?.Model.Lines ?? [], {
    equal: (one, other) => JSON.stringify(one) === JSON.stringify(other),
  });
}
