import { Component, inject, signal } from '@angular/core';
import { Observable, forkJoin, map, of, switchMap } from 'rxjs';
import { applySettings } from '@/core/settings';
import { DocumentService } from '@/documents';
import { HistoryService } from '@/history';
import { ProductService } from '@/products';
import { ModalService } from '@/ui/dialogs';
import { GenericControlComponent, SearchControlComponent } from '@/ui/forms';
import { DetailsActionComponent, UiButtonComponent } from '@/ui/kit';
import { LoadedComponent } from '@/ui/shell';
import { Sample, SectionPage } from '@/ui/showcase';
import { CompanyData } from '@/user';
import { PayrollFormModel } from '../editing/payroll-form-model';
import { PayrollOrderFields } from '../editing/payroll-order-fields';
import { EmployeesGroupComponent } from '../employees/employees-group';
import { EmployeesListModel } from '../employees/employees-list-model';
import { PayrollDetailsModel } from '../registers/payroll-details-model';
import { createState } from '../registers/register-state-model';
import { RegisterStatusService } from '../registers/register-status-service';
import { SalaryPaymentDocument } from '../registers/salary-payment-document';
import { SalaryProjectService } from '../salary-project-service';
import { EmployeeListItem } from '../staff/employee-list-item';
import { EmployeesSelectionTotalModel } from '../staff/employees-selection-total-model';
import { PayrollLinesSelectModel } from '../staff/payroll-lines-select-model';
import { SalaryStaffService } from '../staff/salary-staff-service';

/** The paths that the built-in settings leave unset, as the stand-in bank has them. */
const paths = {
  document: { endpoints: { salaryRegTransMoney: 'salary/register', salaryRegDismissal: 'salary/dismissal' } },
  salaryProject: {
    endpoints: {
      getContracts: 'salary/contracts',
      getRegisterEmpStatuses: 'salary/register/statuses',
      getRegisterDismissalEmpStatuses: 'salary/dismissal/statuses',
      getEmployeesCreateOrderStatuses: 'salary/cards/statuses',
    },
  },
};

/** What the salary project can do, and none of its pages shows. */
@Component({
  selector: 'vn-salary-section',
  imports: [
    DetailsActionComponent,
    EmployeesGroupComponent,
    GenericControlComponent,
    LoadedComponent,
    Sample,
    SearchControlComponent,
    SectionPage,
    UiButtonComponent,
  ],
  templateUrl: './salary-section.html',
})
export class SalarySection {
  private readonly service = inject(SalaryProjectService);
  private readonly staffService = inject(SalaryStaffService);
  private readonly statusService = inject(RegisterStatusService);
  private readonly historyService = inject(HistoryService);
  private readonly documentService = inject(DocumentService);
  private readonly productService = inject(ProductService);
  private readonly modalService = inject(ModalService);

  protected readonly staff = new EmployeesListModel<EmployeeListItem>();
  protected readonly total = new EmployeesSelectionTotalModel(this.staff.Selected);
  protected readonly payroll = new PayrollFormModel();
  protected readonly action = signal('');
  protected readonly orderAmount = signal<number | undefined>(undefined);
  protected readonly data = new CompanyData({
    load: () =>
      forkJoin({
        contracts: this.service.getContracts(),
        staff: this.staffService
          .getEmployees()
          .pipe(map((all) => this.staff.setItems(all.map((one) => new EmployeeListItem(one))))),
        choice: this.service
          .getEmployeesList()
          .pipe(map((employees) => new PayrollLinesSelectModel(employees))),
        order: this.productService
          .getAccountList()
          .pipe(map((accounts) => new PayrollOrderFields(this.payroll, accounts))),
        registers: forkJoin([this.getRegisters('salary'), this.getRegisters('dismissal')]).pipe(
          map((lists) => lists.flat()),
        ),
      }),
    reloadOn: this.service.NeedToRefreshEmployees,
  });

  constructor() {
    applySettings(paths);
  }

  protected addLines(choice: PayrollLinesSelectModel, fields: PayrollOrderFields): void {
    const order: { Amount?: number } = {};
    this.payroll.appendLines(choice.toLines().map((line) => line.with({ Amount: 1000 })));
    choice.Lines.resetSelected();
    fields.updatePlatporModel(order);
    this.orderAmount.set(order.Amount);
  }

  protected saveCopy(register: SalaryPaymentDocument): void {
    this.reloadAfter(
      this.documentService.saveDocument(createState(register.State).DocType, {
        ...register.toDto(),
        id: undefined,
      }),
    );
  }

  protected importList({ files }: HTMLInputElement): void {
    if (files?.length) {
      this.reloadAfter(this.service.importSalaryList(files[0]));
    }
  }

  private reloadAfter(request: Observable<unknown>): void {
    request.subscribe({
      next: () => this.data.load(),
      error: (error: unknown) => this.modalService.showError(error),
    });
  }

  private getRegisters(state: string) {
    const { DocType, StatusEndpoint } = createState(state);
    const withResults = (register: SalaryPaymentDocument) =>
      this.statusService
        .getRegisterEmpStatuses(register.Id ?? '', StatusEndpoint)
        .pipe(map((statuses) => ({ register, details: new PayrollDetailsModel(register, statuses) })));
    return this.historyService.getDocumentVisualList({ DocModule: 'qorsaul', DocType }, true).pipe(
      map((documents) => documents.filter((document) => document instanceof SalaryPaymentDocument)),
      switchMap((registers) => (registers.length ? forkJoin(registers.map(withResults)) : of([]))),
    );
  }
}
