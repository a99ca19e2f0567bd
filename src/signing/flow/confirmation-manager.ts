import { Injectable, inject } from '@angular/core';
import {
  Observable,
  catchError,
  defer,
  filter,
  from,
  map,
  of,
  switchMap,
  take,
  takeUntil,
  tap,
  throwError,
  throwIfEmpty,
} from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ErrorModel, OperationResult, isUserBlocked } from '@/core/http';
import {
  AbstractConfirmationManager,
  ConfirmationRequisites,
  DocumentModelBase,
  WarnedRequest,
} from '@/documents';
import { CodeDialogLook, ConfirmationLoop } from '@/signing/confirmation';
import { ModalService } from '@/ui/dialogs';
import { ConfirmationService } from './confirmation-service';
import { PayControlTransferService } from './pay-control-transfer-service';
import { SubmitConfirmationComponent } from './submit-confirmation';
import { WarningConfirmationComponent } from './warning-confirmation';

/** Lets the user answer what the bank asks back: accept its warnings, and confirm documents with a code or without. */
@Injectable({ providedIn: 'root' })
export class AppConfirmationManager extends AbstractConfirmationManager {
  private readonly modalService = inject(ModalService);
  private readonly confirmationService = inject(ConfirmationService);
  private readonly confirmationLoop = inject(ConfirmationLoop);
  private readonly payControlService = inject(PayControlTransferService, { optional: true });
  private readonly events = inject(GlobalEventService);

  override handleWarnings<Request extends WarnedRequest, Result>(
    operation: (request: Request) => Observable<Result>,
    request: Request,
    hasLeft = () => false,
  ): Observable<Result> {
    return defer(() => operation(request)).pipe(
      catchError((error: unknown) => {
        if (!(error instanceof ErrorModel) || !error.WarningText || error.ErrorText) {
          throw error;
        }
        const consent = hasLeft() ? of(true) : this.showWarningConfirmation(error.WarningText);
        return consent.pipe(
          switchMap(() => {
            request.IgnoreWarnings = true;
            return operation(request);
          }),
        );
      }),
    );
  }

  override openConfirm(
    documentId: string,
    requisites?: ConfirmationRequisites | null,
    closeOnSuccess = true,
    title?: string,
  ): Observable<void> {
    return this.confirm(documentId, {
      title: 'Подтверждение операции',
      requisites: { ...requisites, Title: requisites?.Title || title },
      staysOpen: !closeOnSuccess,
    });
  }

  override openSecurity(documentId: string, requisites?: ConfirmationRequisites | null): Observable<void> {
    const confirmation = this.confirm(documentId, {
      title: requisites?.Title || 'Оплата услуг',
      requisites: { ...requisites, Title: undefined },
      cancelText: requisites?.CancelText,
      isFullScreen: true,
    });
    return confirmation.pipe(
      catchError((error: unknown) => {
        if (!(error instanceof ErrorModel && isUserBlocked(error.ErrorCode))) {
          throw error;
        }
        // The logout closes all dialogs, so the caller hears of the failure only after it.
        this.events.unauthorizationEvent();
        return this.events.onUnauthorize().pipe(switchMap(() => throwError(() => error)));
      }),
    );
  }

  /** `openSecurity` for callers that want a failure as a result. Ends without one when the user gives up. */
  submitNext(documentId: string, requisites?: ConfirmationRequisites | null): Observable<OperationResult> {
    return this.openSecurity(documentId, requisites).pipe(
      map(() => new OperationResult().success()),
      catchError((error: unknown) => of(new OperationResult().error(ErrorModel.safeCast(error)))),
    );
  }

  override showOnlySubmitConfirmation(
    requisites?: ConfirmationRequisites | null,
    closeOnSubmit = true,
  ): Observable<void> {
    const container = this.modalService.show(
      SubmitConfirmationComponent,
      { requisites: requisites ?? {} },
      { sheetClass: 'modal_with-footer', place: 'confirm' },
    );
    return container.instance.submit.pipe(
      filter(() => container.isOpen),
      take(1),
      takeUntil(container.onDestroy),
      tap(() => closeOnSubmit && container.close()),
    );
  }

  override confirmPayControl(document: DocumentModelBase, usePush: boolean): Observable<void> {
    if (!this.payControlService) {
      return throwError(() => ErrorModel.create('Module vornet/pay-control not found'));
    }
    return this.payControlService.confirmTransfer(document, usePush).pipe(
      tap(({ State, StateDescription = '' }) => {
        if (State === 'pushSent') {
          this.modalService.showSuccess('Push уведомление отправлено');
        } else if (State === 'declined') {
          throw ErrorModel.create(StateDescription);
        }
      }),
      filter(({ State }) => State === 'confirmed'),
      take(1),
      throwIfEmpty(() => new ErrorModel().explainUnanswered('Подтверждена ли операция, покажет её статус.')),
      map(() => undefined),
    );
  }

  private confirm(documentId: string, look: CodeDialogLook): Observable<void> {
    return this.confirmationLoop.run({
      ...look,
      ask: (isRestart) => this.confirmationService.getConfirmationModel(documentId, isRestart),
      check: (request) => this.confirmationService.sendConfirmation(request),
    });
  }

  /** Delivers one value if the user goes on. */
  private showWarningConfirmation(text: string): Observable<true> {
    // Opened as a question, so that it can't replace another document's signing dialog when it comes late.
    const answer = this.modalService.open(
      WarningConfirmationComponent,
      { messages: text.split(/[\r\n]+/).filter(Boolean) },
      { place: 'confirm', sheetClass: 'modal_with-footer' },
    );
    return from(answer).pipe(filter(Boolean));
  }
}
