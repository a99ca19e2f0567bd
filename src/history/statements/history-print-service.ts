/*
 * Makes a statement form from the company's accounts, then takes the filled form through
 * validation, the bank's request and the export of the file. `Loading` on the form marks a request
 * under way and is what holds back a second one.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, finalize, map, switchMap } from 'rxjs';
import { FileShareService } from '@/core/files';
import { ErrorModel } from '@/core/http';
import { ProductService } from '@/products';
import { ModalService } from '@/ui/dialogs';
import { HistoryService } from '../history-service';
import { StatementPrintFormModel } from './statement-print-form-model';
import { getStatementFileName } from './statement-request';

/** Gets statements of accounts as files. */
@Injectable({ providedIn: 'root' })
export class HistoryPrintService {
  private readonly productService = inject(ProductService);
  private readonly historyService = inject(HistoryService);
  private readonly fileShareService = inject(FileShareService);
  private readonly modalService = inject(ModalService);

  /** A new form for the company's accounts. */
  createForm(): Observable<StatementPrintFormModel> {
    return this.productService.getList().pipe(
      map(({ Accounts, IsComplete }) => {
        // An empty list is an error only if it is incomplete; a company that really has no
        // accounts gets a form without any.
        if (!Accounts.length && !IsComplete) {
          throw ErrorModel.create('Не удалось загрузить счета. Попробуйте позже.');
        }
        return new StatementPrintFormModel(Accounts);
      }),
    );
  }

  /** Hands the statement to the phone, or says why there is none. What is wrong with the form shows in it. */
  submit(form: StatementPrintFormModel): void {
    if (form.Loading) {
      return;
    }
    if (!form.checkValid()) {
      form.markAsTouched();
      return;
    }
    // The request is taken once, so the file's name matches what was asked for even if the form
    // changes meanwhile.
    const request = form.toModel();
    form.Loading = true;
    // `finalize` runs after success and failure alike, so `Loading` lasts until the export has
    // ended, and a failed attempt can be repeated.
    this.historyService
      .printStatements(request)
      .pipe(
        switchMap((url) => this.fileShareService.exportUrlFile(url, getStatementFileName(request))),
        finalize(() => (form.Loading = false)),
      )
      .subscribe({ error: (error) => this.modalService.showError(error) });
  }
}
