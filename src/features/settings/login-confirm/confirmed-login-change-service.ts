import { Injectable, inject } from '@angular/core';
import { EMPTY, Observable, catchError, defer, finalize, map, switchMap, tap } from 'rxjs';
import { ErrorModel, readData, requestService } from '@/core/http';
import { UserCredentialsService } from '@/core/session';
import { UserSettings } from '@/core/settings';
import {
  ConfirmationAnswer,
  ConfirmationData,
  ConfirmationLoop,
  ConfirmationRequest,
  applyConfirmationAnswer,
  toConfirmationCheckDto,
} from '@/signing/confirmation';
import { InfoRowModel } from '@/ui/kit';
import { NewCredentialsService } from '@/user';
import { ChangeLoginFormModel } from '@/user/logins';
import { ChangeLoginRequestModel } from './change-login-request-model';

interface BegunChange {
  docId?: string | number;
  confirmData?: ConfirmationData;
}

/** Changes the login at a bank that wants the change confirmed with a code. */
@Injectable({ providedIn: 'root' })
export class ConfirmedLoginChangeService {
  private readonly requestService = inject(requestService);
  private readonly userStorage = inject(UserCredentialsService);
  private readonly newCredentials = inject(NewCredentialsService);
  private readonly confirmationLoop = inject(ConfirmationLoop);

  /**
   * Delivers once the bank has confirmed the new login; the app uses it from then on. Ends without a value when the
   * form isn't ready or the user gives up.
   */
  changeLoginWithConfirm(form: ChangeLoginFormModel): Observable<void> {
    return defer(() => {
      if (form.Loading || !form.checkValid()) {
        form.markAsTouched();
        return EMPTY;
      }
      const login = form.NewLogin.getValue() ?? '';
      form.Loading = true;
      return this.changeLoginConfirm(login).pipe(
        switchMap(() => this.userStorage.update({ login })),
        finalize(() => (form.Loading = false)),
      );
    });
  }

  changeLogin(login: string): Observable<ConfirmationRequest> {
    return this.ask(ChangeLoginRequestModel.createRequest(login));
  }

  /** Lets the bank send a new code. */
  repeatChangeLogin(docId: string): Observable<ConfirmationRequest> {
    return this.ask(ChangeLoginRequestModel.repeatRequest(docId));
  }

  /** Sends the user's code, and delivers the request with the bank's verdict in its `SecurityModel`. */
  confirmChangeLogin(request: ConfirmationRequest): Observable<ConfirmationRequest> {
    return readData(
      this.requestService.postLocked<{ confirmResult?: ConfirmationAnswer } | null>(
        UserSettings.Instance.EndPoints.ChangeLoginConfirm,
        toConfirmationCheckDto(request),
      ),
    ).pipe(
      map((answer) => {
        if (!answer?.confirmResult) {
          throw new ErrorModel();
        }
        applyConfirmationAnswer(request.SecurityModel, answer.confirmResult);
        return request;
      }),
    );
  }

  private changeLoginConfirm(login: string): Observable<void> {
    let docId = '';
    return this.confirmationLoop.run({
      title: 'Смена логина',
      requisites: {
        Title: 'Проверьте реквизиты и подтвердите операцию',
        Fields: [new InfoRowModel('Новый логин', login)],
      },
      cancelText: 'Изменить данные',
      alwaysChecks: true,
      ask: (isRestart) =>
        (isRestart ? this.repeatChangeLogin(docId) : this.changeLogin(login)).pipe(
          tap(({ DocumentId }) => (docId = DocumentId)),
        ),
      check: (request) =>
        this.confirmChangeLogin(request).pipe(
          catchError((error: ErrorModel) =>
            this.newCredentials
              .prove({ login }, error)
              .pipe(tap(() => (request.SecurityModel.Success = true))),
          ),
        ),
    });
  }

  private ask(request: ChangeLoginRequestModel): Observable<ConfirmationRequest> {
    const url = UserSettings.Instance.EndPoints.ChangeLoginRequest;
    return readData(
      this.requestService.postLocked<BegunChange | null>(url, {}, { params: request.toDto() }),
    ).pipe(
      map((answer) => {
        const docId = answer?.docId ?? request.DocId;
        if (!docId || !answer?.confirmData) {
          throw new ErrorModel();
        }
        return new ConfirmationRequest(`${docId}`, answer.confirmData);
      }),
    );
  }
}
