import { Directive, computed, effect, inject, signal, untracked } from '@angular/core';
import { map } from 'rxjs';
import { routeParameters } from '@/core/navigation';
import { HistoryService } from '@/history';
import { CompanyData } from '@/user';
import { SalaryNavigation, salaryUrls } from '../salary-navigation';
import { SalaryProjectService } from '../salary-project-service';
import { PayrollItemModel } from './payroll-item-model';
import { SalaryProjectActionService } from './salary-project-action-service';

/** A page that shows the payroll of its address as the bank has it now. When that is gone, the list takes its place. */
@Directive()
export abstract class PayrollViewPageBase {
  private readonly service = inject(SalaryProjectService);
  private readonly actions = inject(SalaryProjectActionService);
  private readonly historyService = inject(HistoryService);
  private readonly id = routeParameters().params['id'] ?? '';
  private readonly isOnTop = signal(false);
  private readonly isDeleted = signal(false);

  protected readonly navigation = inject(SalaryNavigation);
  protected readonly data = new CompanyData({
    load: () =>
      this.service
        .getPayroll(this.id)
        .pipe(map((payroll) => (payroll ? new PayrollItemModel(payroll) : null))),
    reloadOn: this.service.NeedToRefreshPayrolls,
  });

  constructor() {
    const isGone = computed(() => this.isDeleted() || this.data.value() === null);
    effect(() => {
      if (isGone() && this.isOnTop()) {
        untracked(() => {
          // The list doesn't know what a colleague has deleted.
          this.historyService.updateDocument({ docType: 'payroll' });
          this.directToHistory();
        });
      }
    });
  }

  ionViewDidEnter(): void {
    this.isOnTop.set(true);
  }

  ionViewWillLeave(): void {
    this.isOnTop.set(false);
  }

  protected toAction(code: string, item: PayrollItemModel): void {
    this.actions.toAction(code, item, () => this.isDeleted.set(true));
  }

  protected directToHistory(): void {
    this.navigation.returnTo(salaryUrls.history);
  }
}
