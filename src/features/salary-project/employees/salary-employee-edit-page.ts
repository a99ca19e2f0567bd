import { Component, DestroyRef, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { firstValueFrom, map } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { markPage, routeParameters } from '@/core/navigation';
import { ModalService } from '@/ui/dialogs';
import { UiButtonComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { CompanyCheck, CompanyData, CompanyFollower } from '@/user';
import { PayrollLineFieldsComponent } from '../lines/payroll-line-fields';
import { PayrollLineFormModel } from '../lines/payroll-line-form-model';
import { PayrollLineModel } from '../models/payroll-line-model';
import { SalaryContainerService } from '../salary-container-service';
import { SalaryNavigation, salaryUrls } from '../salary-navigation';
import { SalaryProjectService } from '../salary-project-service';

/** Adds an employee to the company's list, or changes the one whose id the address names. */
@Component({
  selector: 'vn-salary-project-employee-edit',
  imports: [LoadedComponent, PageComponent, PayrollLineFieldsComponent, UiButtonComponent],
  template: `
    @let form = data.value();
    <vn-page [title]="id ? 'Сотрудник' : 'Добавить сотрудника'">
      <vn-loaded
        [data]="data"
        failedTitle="Не удалось загрузить сотрудников"
        emptyTitle="Этого сотрудника больше нет в списке"
      >
        @if (form) {
          <salary-project-edit-line class="card card_pad" [model]="form" [inert]="isSaving()" />
        }
      </vn-loaded>
      @if (form) {
        <vn-ui-button page-footer [form]="form" [loading]="isSaving()" (onClick)="save(form)"
          >Сохранить</vn-ui-button
        >
      }
    </vn-page>
  `,
})
export class SalaryEmployeeEditPage {
  private readonly service = inject(SalaryProjectService);
  private readonly container = inject(SalaryContainerService);
  private readonly modalService = inject(ModalService);
  private readonly companyCheck = inject(CompanyCheck);
  private readonly navigation = inject(SalaryNavigation);
  private readonly router = inject(Router);
  private readonly destroyRef = inject(DestroyRef);

  protected readonly id = routeParameters().query['id'];
  protected readonly isSaving = signal(false);
  protected readonly data = new CompanyData({
    load: () => this.container.getEmployeesList().pipe(map((employees) => this.begin(employees))),
    isForm: true,
  });

  constructor() {
    inject(CompanyFollower).keepTyped(() => this.data.value());
  }

  protected async save(form: PayrollLineFormModel): Promise<void> {
    const employee = form.checkValid() ? form.toModel() : undefined;
    if (!employee || this.isSaving()) {
      return;
    }
    const isOnPage = markPage(this.router);
    const isStillHere = () => isOnPage() && !this.destroyRef.destroyed;
    this.isSaving.set(true);
    try {
      await this.companyCheck.requireSame();
      if (!this.id && (await this.isListed(employee))) {
        this.modalService.showAttention('Сотрудник с таким номером счета/карты уже есть в Вашем списке');
        this.isSaving.set(false);
        return;
      }
      await firstValueFrom(this.service.saveEmployee(employee));
      const message = this.modalService.showSuccess(
        this.id ? 'Данные сотрудника отредактированы' : 'Новый сотрудник сохранен',
      );
      await new Promise<void>((closed) => message.onDestroy(closed));
      if (isStillHere()) {
        this.toBack();
      }
    } catch (error) {
      this.modalService.showError(
        isStillHere()
          ? error
          : ErrorModel.safeCast(error).nameRefused(employee.FullName, 'Сотрудник не сохранен'),
      );
      this.isSaving.set(false);
    }
  }

  /** Asks the bank: a save whose answer was lost may have put them there. */
  private async isListed(employee: PayrollLineModel): Promise<boolean> {
    const employees = await firstValueFrom(this.container.getEmployeesList());
    return PayrollLineModel.filterUnique([employee], employees).length === 0;
  }

  /** No form for somebody who is gone: saving it would add them a second time. */
  private begin(employees: readonly PayrollLineModel[]): PayrollLineFormModel | null {
    const employee = this.id ? employees.find(({ Id }) => Id === this.id) : undefined;
    if (this.id && !employee) {
      this.modalService.showError('Сотрудник не найден');
      this.toBack();
      return null;
    }
    return new PayrollLineFormModel(employee);
  }

  private toBack(): void {
    this.navigation.returnTo(salaryUrls.employees);
  }
}
