import { Component, inject, signal } from '@angular/core';
import { Observable, finalize, map, switchMap } from 'rxjs';
import { FileShareService } from '@/core/files';
import { ErrorModel } from '@/core/http';
import { RoutingStateService } from '@/core/navigation';
import { StatementService, getStatementFileName } from '@/history';
import { ProductService } from '@/products';
import { ModalService } from '@/ui/dialogs';
import {
  DateRangePickerControlComponent,
  MultiselectProductControlComponent,
  SelectControlComponent,
} from '@/ui/forms';
import { UiButtonComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { CompanyData } from '@/user';
import { StatementFormModel } from './statement-form-model';

/** Gives the user a statement of the company's accounts as a file, to be sent, opened or kept. */
@Component({
  selector: 'vn-statement-page',
  imports: [
    DateRangePickerControlComponent,
    LoadedComponent,
    MultiselectProductControlComponent,
    PageComponent,
    SelectControlComponent,
    UiButtonComponent,
  ],
  templateUrl: './statement-page.html',
})
export class StatementPage {
  private readonly productService = inject(ProductService);
  private readonly statementService = inject(StatementService);
  private readonly fileShareService = inject(FileShareService);
  private readonly modalService = inject(ModalService);
  private readonly routingState = inject(RoutingStateService);

  protected readonly data = new CompanyData({ load: () => this.createForm(), isForm: true });
  protected readonly preparing = signal(false);

  protected submit(form: StatementFormModel): void {
    if (!form.checkValid()) {
      form.markAsTouched();
      return;
    }
    const request = form.toModel();
    this.preparing.set(true);
    this.statementService
      .printStatements(request)
      .pipe(
        switchMap((url) => this.statementService.checkStatementBeforeDownload(url)),
        switchMap((url) => this.fileShareService.exportUrlFile(url, getStatementFileName(request))),
        finalize(() => this.preparing.set(false)),
      )
      .subscribe({ error: (error) => this.modalService.showError(error) });
  }

  protected toBack(): void {
    void this.routingState.toBack();
  }

  /** None for a company without accounts. */
  private createForm(): Observable<StatementFormModel | undefined> {
    return this.productService.getList().pipe(
      map(({ Accounts, IsComplete }) => {
        if (!Accounts.length && !IsComplete) {
          throw ErrorModel.create('Не удалось загрузить счета');
        }
        return Accounts.length ? new StatementFormModel(Accounts) : undefined;
      }),
    );
  }
}
