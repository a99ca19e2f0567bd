import { Component, DestroyRef, inject } from '@angular/core';
import { Router } from '@angular/router';
import { Observable, tap } from 'rxjs';
import { routeParameters } from '@/core/navigation';
import {
  DocumentActionService,
  DocumentFormFrameComponent,
  DocumentFormPage,
  documentTexts,
} from '@/documents';
import { ModalService } from '@/ui/dialogs';
import { GenericControlComponent, SearchControlComponent } from '@/ui/forms';
import {
  AlertComponent,
  EmptyListComponent,
  LongListComponent,
  LongListRowDirective,
  MoneyComponent,
  UiButtonComponent,
} from '@/ui/kit';
import { CompanyFollower, DataService } from '@/user';
import { SalaryImportButtonComponent } from '../import/salary-import-button';
import { PayrollLineFormModel } from '../lines/payroll-line-form-model';
import { PayrollLineModel } from '../models/payroll-line-model';
import { PayrollOpening, SalaryNavigation, salaryUrls } from '../salary-navigation';
import { PayrollEntry } from './payroll-entry';
import { PayrollFormModel } from './payroll-form-model';
import { PayrollLineComponent } from './payroll-line';
import { PayrollLineModal } from './payroll-line-modal';
import { SalaryPayrollFormManager } from './salary-payroll-form-manager';

/** Writes a payroll: a new one, a copy of another, or a change of a saved one. */
@Component({
  selector: 'salary-project-create-payroll',
  imports: [
    AlertComponent,
    DocumentFormFrameComponent,
    EmptyListComponent,
    GenericControlComponent,
    LongListComponent,
    LongListRowDirective,
    MoneyComponent,
    PayrollLineComponent,
    SalaryImportButtonComponent,
    SearchControlComponent,
    UiButtonComponent,
  ],
  templateUrl: './payroll-edit-page.html',
  styles: `
    .total {
      display: flex;
      flex-wrap: wrap;
      align-items: baseline;
      justify-content: space-between;
      gap: 0 var(--s2);
    }
  `,
})
export class PayrollEditPage extends DocumentFormPage<PayrollFormModel> {
  protected override readonly manager = inject(SalaryPayrollFormManager);
  protected override readonly texts = {
    ...documentTexts,
    saved: 'Документ сохранен для дальнейшего подписания.',
    sent: 'Документ подписан и отправлен в банк.',
    forbidden: 'Документ подписан. Недостаточно прав для отправки документа в Банк.',
  };
  protected readonly title = `${routeParameters().data['breadcrumb']}`;

  private readonly modalService = inject(ModalService);
  private readonly documentActions = inject(DocumentActionService);
  private readonly salaryNavigation = inject(SalaryNavigation);
  private readonly dataService = inject(DataService);

  private readonly docId = routeParameters().params['id'];
  private readonly opening = inject(Router).currentNavigation()?.extras.info as PayrollOpening | undefined;
  /** The employees ticked in the list, and their company. */
  private readonly chosen = {
    companyId: this.dataService.getPersonalKey(),
    employees: this.opening?.employees ?? [],
  };
  /** The bank has just made this payroll of a faulty file, and the user has never saved it. */
  private isUnsoundImport = false;
  /** The line in the open dialog. */
  private typedLine?: PayrollLineFormModel;

  constructor() {
    super();
    inject(CompanyFollower).keepTyped(() => this.typedLine);
    // By the arrow and the phone's back button, too.
    inject(DestroyRef).onDestroy(() => this.deleteUnsoundImport());
  }

  override submit(code: string): Promise<void> {
    this.isUnsoundImport = false;
    return super.submit(code);
  }

  override toBack(): void {
    this.deleteUnsoundImport();
    this.salaryNavigation.returnTo(salaryUrls.history);
  }

  protected async addLine(form: PayrollFormModel): Promise<void> {
    const line = await this.askForLine(form);
    if (line) {
      form.FilterModel.resetFilter();
      form.appendLines([line]);
    }
  }

  protected async editLine(form: PayrollFormModel, entry: PayrollEntry): Promise<void> {
    const line = await this.askForLine(form, entry.line());
    if (line) {
      entry.replace(line);
    }
  }

  protected override fillForm(): Observable<PayrollFormModel> {
    const editMode = !!routeParameters(this.route).data['isEditMode'];
    const { companyId, employees } = this.chosen;
    return this.manager.initialize(new PayrollFormModel(), { docId: this.docId, editMode }).pipe(
      tap((form) => {
        form.receiver.requirePayee();
        form.saves.isImported = !!this.opening?.justImported;
        this.isUnsoundImport = !!this.opening?.justImported && !form.checkValid();
        form.appendEmployees(companyId === this.dataService.getPersonalKey() ? employees : []);
      }),
    );
  }

  protected override getNextPage({ Id = '' }: PayrollFormModel): string {
    return salaryUrls.success(Id);
  }

  /** A file that gave no sound payroll leaves nothing behind. Any other payroll stays as it was saved. */
  private deleteUnsoundImport(): void {
    const form = this.data.value();
    if (this.isUnsoundImport && form?.Id && !form.checkValid()) {
      this.documentActions.deleteDocumentWithoutInfo(form.Id);
    }
    this.isUnsoundImport = false;
  }

  private async askForLine(
    { codes, Form }: PayrollFormModel,
    line?: PayrollLineModel,
  ): Promise<PayrollLineModel | undefined> {
    const model = (this.typedLine = new PayrollLineFormModel(line, codes));
    // The user may lock the app to look up an account's number.
    const changed = await this.modalService.open(PayrollLineModal, { model }, { offCloseAll: true });
    this.typedLine = undefined;
    if (changed) {
      Form.markAsDirty();
    }
    return changed;
  }
}
