import { Injectable, inject } from '@angular/core';
import {
  Observable,
  catchError,
  finalize,
  from,
  map,
  of,
  switchMap,
  take,
  takeUntil,
  tap,
  throwError,
  timeout,
} from 'rxjs';
import { ErrorCodeKind, ErrorModel } from '@/core/http';
import { SecureStorageService, SessionLock, UserCredentials, UserCredentialsService } from '@/core/session';
import { UserSettings } from '@/core/settings';
import { ModalService } from '@/ui/dialogs';
import { BaseUserService, SessionState, sessionCheckTime } from '@/user';
import { PasswordExpiredPage } from './password-expired-page';

/** Lets a user in: login and password must be right, and the password still good. */
@Injectable({ providedIn: 'root' })
export class LoginService {
  private readonly userService = inject(BaseUserService);
  private readonly userStorage = inject(UserCredentialsService);
  private readonly secureStorage = inject(SecureStorageService);
  private readonly sessionLock = inject(SessionLock);
  private readonly modalService = inject(ModalService);

  /**
   * Delivers whether the user is in: false after an expired password was replaced, which is then to be typed. Ends
   * without a value when the user gave up. Nothing of an attempt that didn't succeed is kept.
   */
  login(credentials: UserCredentials): Observable<boolean> {
    this.sessionLock.lock();
    this.userService.IsDemoMode = !!credentials.demo;
    return from(this.secureStorage.check()).pipe(
      switchMap(() => this.authenticate(credentials)),
      switchMap(() => this.enter()),
      finalize(() => {
        if (!this.sessionLock.isUnlocked()) {
          this.userService.IsDemoMode = false;
        }
      }),
    );
  }

  /** The bank knows the user, whose credentials are kept by now. */
  private enter(): Observable<boolean> {
    return this.checkSession().pipe(
      switchMap(({ passwordExpired }) =>
        `${passwordExpired}` === 'false' ? of(true) : this.replaceExpiredPassword(),
      ),
      tap((isIn) => isIn && this.sessionLock.unlock('login')),
      finalize(() => {
        if (!this.sessionLock.isUnlocked()) {
          this.userStorage.clear();
        }
      }),
    );
  }

  private authenticate(credentials: UserCredentials): Observable<boolean> {
    return this.userService
      .authenticate(credentials)
      .pipe(catchError((error: ErrorModel) => throwError(() => explainRefusal(error))));
  }

  private checkSession(): Observable<SessionState> {
    return this.userService.checkAuth().pipe(
      timeout({ first: sessionCheckTime, with: () => throwError(() => ErrorModel.create('Timeout error')) }),
      catchError((error: ErrorModel) =>
        throwError(() =>
          error.StatusCode === 401
            ? ErrorModel.create(
                'Некорректный логин или пароль. Попробуйте ввести ещё раз.',
                ErrorCodeKind.AuthError,
              )
            : error,
        ),
      ),
    );
  }

  /** Delivers whether the login goes on by itself with the new password. */
  private replaceExpiredPassword(): Observable<boolean> {
    const container = this.modalService.show(
      PasswordExpiredPage,
      {},
      { sheetClass: 'modal-layout_full', offOverlayClose: true },
    );
    return container.instance.submit.pipe(
      take(1),
      tap(() => container.close()),
      map(() => UserSettings.Instance.Basic.AutologinAfterPasswordExpired),
      takeUntil(container.onDestroy),
    );
  }
}

function explainRefusal(error: ErrorModel): ErrorModel {
  const { UseCustomAuthErrMessage, CustomAuthErrMessage } = UserSettings.Instance.Basic;
  const unexplained = !error.ErrorText || error.ErrorText === ErrorModel.EmptyErrorText;
  if (error.ErrorCode === ErrorCodeKind.AuthError) {
    error.ErrorText = 'Введен неверный логин или пароль';
  } else if (UseCustomAuthErrMessage && error.StatusCode === 401 && unexplained) {
    return ErrorModel.create(CustomAuthErrMessage, ErrorCodeKind.AuthError);
  }
  error.SetCustomText().ErrorText ||= ErrorModel.EmptyErrorText;
  return error;
}
