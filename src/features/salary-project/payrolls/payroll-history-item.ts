import { Component, inject, input } from '@angular/core';
import { ContentMenuComponent } from '@/ui/dialogs';
import { MoneyComponent } from '@/ui/kit';
import { SalaryNavigation, salaryUrls } from '../salary-navigation';
import { PayrollItemModel } from './payroll-item-model';
import { PayrollStatusComponent } from './payroll-status';
import { SalaryProjectActionService } from './salary-project-action-service';

/** A payroll in the list, with the menu of its actions. */
@Component({
  selector: 'salary-project-history-item',
  imports: [ContentMenuComponent, MoneyComponent, PayrollStatusComponent],
  template: `
    @let item = model();
    <button type="button" class="row" (click)="open()">
      <span class="row__text">
        <span class="text-strong">№{{ item.Number }}</span>
        <span class="text-small">{{ item.FormattedDate }}</span>
        <span class="text-small">{{ item.EmployeesCount }} чел.</span>
        @if (item.Model.IsSocialPayment) {
          <span class="text-small">Соц. выплата</span>
        }
        <vn-salary-project-payroll-status [model]="item" />
      </span>
      @if (item.SalarySum) {
        <vn-money class="sum" [amount]="item.SalarySum" [currency]="item.Currency" />
      }
    </button>
    @if (item.Actions.length) {
      <vn-content-menu [model]="item.Actions" (toAction)="actions.toAction($event, item)" />
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr) var(--tap);
      align-items: center;
    }
    .row {
      padding-inline-end: 0;
    }
    .row__text {
      display: grid;
      gap: 2px;
    }
  `,
})
export class PayrollHistoryItemComponent {
  readonly model = input.required<PayrollItemModel>();

  protected readonly actions = inject(SalaryProjectActionService);
  private readonly navigation = inject(SalaryNavigation);

  protected open(): void {
    this.navigation.open(salaryUrls.info(this.model().Id));
  }
}
