import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { markPage } from '@/core/navigation';
import { DocumentActionService } from '@/documents';
import { ModalService } from '@/ui/dialogs';
import { SalaryNavigation, salaryUrls } from '../salary-navigation';
import { SalaryProjectService } from '../salary-project-service';
import { PayrollItemModel } from './payroll-item-model';
import { getPaymentPage } from './payroll-payment';

/** Carries out the actions of a payroll. Pages hear of what they changed by `NeedToRefreshPayrolls`. */
@Injectable({ providedIn: 'root' })
export class SalaryProjectActionService {
  private readonly service = inject(SalaryProjectService);
  private readonly documentActions = inject(DocumentActionService);
  private readonly navigation = inject(SalaryNavigation);
  private readonly modalService = inject(ModalService);
  private readonly router = inject(Router);

  toAction(code: string, item: PayrollItemModel, onDeleted?: () => void): void {
    const { Id, Model: payroll } = item;
    const actions: Partial<Record<string, () => unknown>> = {
      create: () => this.navigation.open(salaryUrls.copy(Id)),
      update: () => this.navigation.open(salaryUrls.update(Id)),
      create_transfer: () => this.pay(item),
      print: () => this.documentActions.printDocument(Id, 'html'),
      send: () => this.documentActions.sendDocument(payroll),
      sign_and_send: () => this.documentActions.signAndSendDocument(payroll),
      sign_on_client: () => this.documentActions.signDocument(payroll),
      delete: () =>
        this.documentActions.deleteDocument(Id, `Зарплатная ведомость №${item.Number}`).subscribe(onDeleted),
      cancel: () => this.documentActions.cancelSalaryDocument(payroll),
    };
    actions[code]?.();
  }

  /** Which form pays it depends on the company's salary account, so that has to be known first. */
  private pay(item: PayrollItemModel): void {
    const isStillHere = markPage(this.router);
    this.service.getSalaryAcc().subscribe({
      next: (account) => {
        const { url, query } = getPaymentPage(item, account);
        if (isStillHere()) {
          this.navigation.open(url, query);
        }
      },
      error: (error: unknown) => this.modalService.showError(error),
    });
  }
}
