import { Injectable, inject } from '@angular/core';
import {
  EMPTY,
  NEVER,
  Observable,
  catchError,
  exhaustMap,
  finalize,
  map,
  of,
  switchMap,
  take,
  takeUntil,
  tap,
} from 'rxjs';
import type { FileReference } from '@/core/files';
import { HistorySettings } from '@/core/settings';
import type { ProductBaseModel } from '@/products';
import { ModalService } from '@/ui/dialogs';
import { StatementFormService } from '../statement-form/statement-form-service';
import type { StatementFormFactory } from '../statement-form/statement-form-service';
import type { StatementPrintFormModel } from '../statement-form/statement-print-form-model';
import { StatementService } from '../statements/statement-service';
import { PrintDialog } from './print-dialog';

export interface PrintOptions {
  /** The products to choose from, unless they are the company's accounts. */
  readonly products?: readonly ProductBaseModel[];
  readonly sheetClass?: string;
  /** Tells that the caller is done with the file, or wants none any more: whatever still shows goes. */
  readonly closed?: Observable<unknown>;
}

/** Lets any page ask the user for a statement in a dialog. */
@Injectable({ providedIn: 'root' })
export class HistoryPrintService {
  private readonly formService = inject(StatementFormService);
  private readonly statementService = inject(StatementService);
  private readonly modalService = inject(ModalService);

  /**
   * Delivers the file that the user has asked for, or ends without one when they leave. A request that fails is told,
   * and the dialog stays for another try; only a form that can't be made fails the stream.
   *
   * With `IsShowPrintLoadingModal` the dialog outlasts the result, and leaving it doesn't stop the work: the user sees
   * "Подготовка выписки..." until `closed` tells or, without `closed`, until the file is known.
   */
  openHistoryPrintModal(
    createForm: StatementFormFactory<StatementPrintFormModel>,
    options: PrintOptions = {},
  ): Observable<FileReference> {
    return this.formService.initialize(createForm, options.products).pipe(
      takeUntil(options.closed ?? NEVER),
      switchMap((form) => this.ask(form, options)),
    );
  }

  /** Whether the file may be downloaded; the user is told why not. */
  checkStatementBeforeDownload(url: string): Observable<boolean> {
    return this.statementService.checkStatementBeforeDownload(url).pipe(
      map(() => true),
      catchError((error: unknown) => {
        this.modalService.showError(error);
        return of(false);
      }),
    );
  }

  /** Shows that a statement is being made. Call the result when the work has ended. */
  openOnlyLoadingModal(): () => void {
    const dialog = new PrintDialog(this.modalService);
    dialog.startWaiting();
    return () => dialog.close();
  }

  private ask(
    form: StatementPrintFormModel,
    { closed, sheetClass = 'modal-layout_full' }: PrintOptions,
  ): Observable<FileReference> {
    const { IsShowPrintLoadingModal: waits } = HistorySettings.Instance.Basic;
    const dialog = new PrintDialog(this.modalService, form, sheetClass);
    closed?.pipe(takeUntil(dialog.closed)).subscribe(() => dialog.close());
    let hasFile = false;
    return dialog.submit.pipe(
      exhaustMap(() => {
        const request = this.formService.submit(form);
        if (waits && form.Loading) {
          dialog.startWaiting();
        }
        return request.pipe(
          catchError((error: unknown) => {
            dialog.stopWaiting();
            this.modalService.showError(error);
            return EMPTY;
          }),
        );
      }),
      take(1),
      tap(() => (hasFile = true)),
      takeUntil(dialog.closed),
      finalize(() => {
        if (!waits || !hasFile) {
          dialog.close();
        } else if (!closed) {
          dialog.stopWaiting();
        }
      }),
    );
  }
}
