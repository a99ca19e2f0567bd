import { Injectable, inject } from '@angular/core';
import { Observable, catchError, defer, switchMap, take, takeUntil, tap } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { AbstractConfirmationManager, WarnedRequest } from '@/documents';
import { ModalService } from '@/ui/dialogs';
import { WarningConfirmationComponent } from './warning-confirmation';

/** Lets the user read the bank's warnings, and go on or not. */
@Injectable({ providedIn: 'root' })
export class AppConfirmationManager extends AbstractConfirmationManager {
  private readonly modalService = inject(ModalService);

  override handleWarnings<Request extends WarnedRequest, Result>(
    operation: (request: Request) => Observable<Result>,
    request: Request,
  ): Observable<Result> {
    return defer(() => operation(request)).pipe(
      catchError((error: unknown) => {
        if (!(error instanceof ErrorModel) || !error.WarningText || error.ErrorText) {
          throw error;
        }
        return this.showWarningConfirmation(error.WarningText).pipe(
          switchMap(() => {
            request.IgnoreWarnings = true;
            return operation(request);
          }),
        );
      }),
    );
  }

  /** Delivers one value if the user goes on. */
  private showWarningConfirmation(text: string): Observable<void> {
    const container = this.modalService.showModal(WarningConfirmationComponent);
    const dialog = container.InnerComponent.instance;
    dialog.initialize(text.split(/[\r\n]+/).filter(Boolean));
    void container.open('modal_with-footer');
    return dialog.submit.pipe(
      take(1),
      takeUntil(container.onDestroy),
      tap(() => container.close()),
    );
  }
}
