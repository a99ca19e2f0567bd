import { Injectable, computed, inject, linkedSignal } from '@angular/core';
import { Observable, Subscription, catchError, firstValueFrom, of, switchMap } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { escapeHtml } from '@/core/utilities';
import { ModalService } from '@/ui/dialogs';
import { DataService, UserService } from '@/user';
import { PayrollLineModel } from './models/payroll-line-model';
import { SalaryContractModel } from './models/salary-contract-model';
import { SalaryProjectService } from './salary-project-service';

/** What the pages of the salary project share. It is gone when the user leaves the section or the company. */
@Injectable({ providedIn: 'root' })
export class SalaryContainerService {
  private readonly service = inject(SalaryProjectService);
  private readonly userService = inject(UserService);
  private readonly modalService = inject(ModalService);
  private readonly dataService = inject(DataService);

  private readonly contracts = this.ofCompany<readonly SalaryContractModel[]>([]);
  private readonly contractId = this.ofCompany<string | undefined>(undefined);
  private loading?: Subscription;

  readonly Contracts = this.contracts.asReadonly();
  /** The contract that was chosen, or the only one. */
  readonly CurrentContract = computed(() => {
    const [all, id] = [this.contracts(), this.contractId()];
    return id === undefined && all.length === 1 ? all[0] : all.find(({ Id }) => Id === id);
  });

  /** The section opens. No page waits for the contracts. */
  init(): void {
    this.loading?.unsubscribe();
    this.loading = this.service
      .getContracts()
      .pipe(catchError(() => of([])))
      .subscribe((contracts) => this.contracts.set(contracts));
  }

  /** The section closes. */
  refresh(): void {
    this.loading?.unsubscribe();
    this.contracts.set([]);
    this.contractId.set(undefined);
  }

  setContractId(id: string): void {
    this.contractId.set(id);
  }

  /** A company without a salary contract has no list to ask for. */
  getEmployeesList(): Observable<PayrollLineModel[]> {
    return this.userService
      .getOrganization()
      .pipe(
        switchMap(({ PaymentContractNumber }) =>
          PaymentContractNumber ? this.service.getEmployeesList() : of([]),
        ),
      );
  }

  askToDelete(employees: readonly PayrollLineModel[]): Promise<boolean> {
    const whom = employees.length > 1 ? 'сотрудников' : 'сотрудника';
    const names = employees.map(({ FullName }) => `<br>${escapeHtml(FullName)}`).join('');
    return this.modalService.confirm({
      title: `Удаление ${whom}`,
      message: `Вы действительно хотите удалить ${whom} ${names}`,
      yes: 'Да, удалить',
    });
  }

  /** Tells the user how it ended. One that the bank keeps doesn't stop the others from going. */
  async deleteEmployees(employees: readonly PayrollLineModel[]): Promise<void> {
    const deletions = employees.map(({ FullName, Id = '' }) =>
      firstValueFrom(this.service.deleteEmployee(Id)).then(
        () => [],
        (error: unknown) => [ErrorModel.safeCast(error).nameRefused(FullName, 'Сотрудник не удален')],
      ),
    );
    const failures = (await Promise.all(deletions)).flat();
    const unanswered = failures.find(({ IsUnanswered }) => IsUnanswered);
    if (failures.length > 1 && !unanswered) {
      const text = failures.map(({ ErrorText }) => ErrorText).join('<br>');
      this.modalService.showError(text, 'Сотрудники не удалены');
    } else if (failures.length > 0) {
      // Without an answer the user is sent to the list, which tells of the refused ones, too.
      this.modalService.showError(unanswered ?? failures[0]);
    } else {
      this.modalService.showSuccess(employees.length > 1 ? 'Сотрудники удалены' : 'Сотрудник удален');
    }
  }

  private ofCompany<T>(empty: T) {
    return linkedSignal<unknown, T>({
      source: () => this.dataService.getPersonalKey(),
      computation: () => empty,
    });
  }
}
