import { Injectable, inject } from '@angular/core';
import {
  Observable,
  catchError,
  defer,
  finalize,
  filter,
  first,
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
import { BaseUserService, SessionState, UserServiceOptions } from '@/user';
import { AdditionalAuthService } from './additional-auth/additional-auth-service';

/** The status with which the bank accepts the password, but asks for a second factor. */
const additionalAuthStatus = 461;

/** Lets a user in: login and password must be right, and the password still good. */
@Injectable({ providedIn: 'root' })
export class LoginService {
  private readonly userService = inject(BaseUserService);
  private readonly userStorage = inject(UserCredentialsService);
  private readonly secureStorage = inject(SecureStorageService);
  private readonly sessionLock = inject(SessionLock);
  private readonly modalService = inject(ModalService);
  private readonly options = inject(UserServiceOptions);
  private readonly additionalAuthService = inject(AdditionalAuthService, { optional: true });

  /**
   * Delivers whether the user is in: false after an expired password was replaced, which is then to be typed. Ends
   * without a value when the user gave up. Nothing of an attempt that didn't succeed is kept.
   */
  login(credentials: UserCredentials): Observable<boolean> {
    this.sessionLock.lock();
    this.userService.IsDemoMode = !!credentials.demo;
    return from(this.secureStorage.check()).pipe(
      switchMap(() => this.authenticate(credentials)),
      finalize(() => {
        if (!this.sessionLock.isUnlocked()) {
          this.userService.IsDemoMode = false;
        }
      }),
    );
  }

  /** The bank has accepted the password. The credentials are kept while `secondStep` and the expiry check run. */
  private enter(secondStep: Observable<unknown> = of(true)): Observable<boolean> {
    return secondStep.pipe(
      switchMap(() => this.checkSession()),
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
    const { additionalAuthService: service } = this;
    return this.userService.authenticate(credentials).pipe(
      map(() => undefined),
      catchError((error: ErrorModel) =>
        service && error.StatusCode === additionalAuthStatus
          ? of(this.passAdditionalAuth(service, credentials))
          : throwError(() => explainRefusal(error)),
      ),
      switchMap((secondStep) => this.enter(secondStep)),
    );
  }

  /** Delivers only when the second factor is accepted; ends without a value when the user gave up. */
  private passAdditionalAuth(
    service: AdditionalAuthService,
    credentials: UserCredentials,
  ): Observable<unknown> {
    return defer(() => this.userStorage.set(credentials)).pipe(
      switchMap(() => service.startAdditionalAuth()),
      first((model) => model.Success || model.Canceled || model.SecurityModel.LeftAttempts === 0, null),
      filter((verdict) => !verdict?.Canceled),
      tap((verdict) => {
        if (!verdict?.Success) {
          throw ErrorModel.create(verdict?.SecurityModel.ErrorText || 'Не удалось подтвердить вход');
        }
      }),
    );
  }

  private checkSession(): Observable<SessionState> {
    return this.userService.checkAuth().pipe(
      timeout({
        first: this.options.requestTimeout,
        with: () => throwError(() => ErrorModel.create('Timeout error')),
      }),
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
    return from(import('./password-expired-page')).pipe(
      switchMap(({ PasswordExpiredPage }) => {
        const container = this.modalService.show(
          PasswordExpiredPage,
          {},
          { sheetClass: 'modal-layout_full', offOverlayClose: true },
        );
        return container.instance.submit.pipe(
          take(1),
          tap(() => container.close()),
          takeUntil(container.onDestroy),
        );
      }),
      map(() => UserSettings.Instance.Basic.AutologinAfterPasswordExpired),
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
