import { Component, effect, inject, signal, untracked } from '@angular/core';
import { SearchControlComponent } from '@/ui/forms';
import { EmptyListComponent, IconComponent, UiButtonComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { CompanyData } from '@/user';
import { SalaryContainerService } from '../salary-container-service';
import { SalaryNavigation, salaryUrls } from '../salary-navigation';
import { SalaryProjectService } from '../salary-project-service';
import { EmployeesGroupComponent } from './employees-group';
import { PayrollLineEmployeeRow } from './employees-list-item';
import { EmployeesListModel } from './employees-list-model';

/** The company's employees: to be found, changed, deleted, and ticked for a new payroll. */
@Component({
  selector: 'salary-project-employees',
  imports: [
    EmployeesGroupComponent,
    EmptyListComponent,
    IconComponent,
    LoadedComponent,
    PageComponent,
    SearchControlComponent,
    UiButtonComponent,
  ],
  template: `
    <vn-page title="Сотрудники">
      <button page-menu type="button" class="icon-button" aria-label="Добавить сотрудника" (click)="edit()">
        <vn-icon name="plus" />
      </button>
      <vn-loaded
        [data]="employees"
        failedTitle="Не удалось загрузить сотрудников"
        emptyTitle="У вас пока нет сотрудников"
        emptyIcon="people"
      >
        <div class="stack" [inert]="isDeleting()">
          <search-control [model]="list.FilterModel.Search" />
          @if (list.FirstGroup.VisibleItems().length) {
            <vn-salary-project-employees-group
              caption="ФИО, счет"
              [model]="list.FirstGroup"
              (toAction)="run($event.name, $event.row)"
            />
          } @else {
            <empty-list class="card" icon="search" title="Не найдено сотрудников, соответствующих запросу" />
          }
        </div>
        <vn-ui-button when-empty type="secondary" icon="plus" (onClick)="edit()"
          >Добавить сотрудника</vn-ui-button
        >
      </vn-loaded>
      @if (list.Selected().length) {
        <div page-footer class="stack stack_close">
          <vn-ui-button [enabled]="!isDeleting()" (onClick)="pay()">Выплатить зарплату</vn-ui-button>
          <vn-ui-button type="secondary" [loading]="isDeleting()" (onClick)="delete(list.Selected())"
            >Удалить</vn-ui-button
          >
        </div>
      }
    </vn-page>
  `,
})
export class SalaryEmployeesPage {
  private readonly container = inject(SalaryContainerService);
  private readonly navigation = inject(SalaryNavigation);

  protected readonly list = new EmployeesListModel<PayrollLineEmployeeRow>();
  protected readonly isDeleting = signal(false);
  protected readonly employees = new CompanyData({
    load: () => this.container.getEmployeesList(),
    reloadOn: inject(SalaryProjectService).NeedToRefreshEmployees,
  });

  constructor() {
    effect(() => {
      const employees = this.employees.value() ?? [];
      untracked(() => this.list.setItems(employees.map((line) => new PayrollLineEmployeeRow(line))));
    });
  }

  protected run(action: string, row: PayrollLineEmployeeRow): void {
    if (action === 'employee_update') {
      this.edit(row.Model.Id);
    } else {
      void this.delete([row]);
    }
  }

  protected edit(id?: string): void {
    this.navigation.open(salaryUrls.employee(id));
  }

  protected pay(): void {
    this.navigation.openPayrollFor(this.list.Selected().map(({ Model }) => Model));
  }

  protected async delete(rows: readonly PayrollLineEmployeeRow[]): Promise<void> {
    const employees = rows.map(({ Model }) => Model);
    if (await this.container.askToDelete(employees)) {
      this.isDeleting.set(true);
      await this.container.deleteEmployees(employees);
      this.isDeleting.set(false);
    }
  }
}
