import { Injectable, inject } from '@angular/core';
import {
  EMPTY,
  Observable,
  catchError,
  finalize,
  from,
  map,
  of,
  switchMap,
  tap,
  throwError,
  timeout,
} from 'rxjs';
import { ErrorCodeKind, ErrorModel } from '@/core/http';
import { SecureStorageService, SessionLock, UserCredentials, UserCredentialsService } from '@/core/session';
import { UserSettings } from '@/core/settings';
import { BaseUserService, sessionCheckTime } from '@/user';

/** Lets a user in: login and password must be right, and the password still good. */
@Injectable({ providedIn: 'root' })
export class LoginService {
  private readonly userService = inject(BaseUserService);
  private readonly userStorage = inject(UserCredentialsService);
  private readonly secureStorage = inject(SecureStorageService);
  private readonly sessionLock = inject(SessionLock);

  /**
   * Delivers once the user is in, and ends without a value when they gave up on the way.
   * Nothing of an attempt that didn't succeed is kept.
   */
  login(credentials: UserCredentials): Observable<void> {
    let entered = false;
    this.userService.IsDemoMode = !!credentials.demo;
    return from(this.secureStorage.check()).pipe(
      switchMap(() => this.authenticate(credentials)),
      switchMap(() => this.checkPassword()),
      tap(() => {
        entered = true;
        this.sessionLock.unlock('login');
      }),
      finalize(() => {
        if (!entered) {
          this.userService.IsDemoMode = false;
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

  /** An expired password must be replaced before the user goes on. */
  private checkPassword(): Observable<void> {
    return this.userService.checkAuth().pipe(
      timeout({ first: sessionCheckTime, with: () => throwError(() => ErrorModel.create('Timeout error')) }),
      switchMap(({ passwordExpired }) => (`${passwordExpired}` === 'false' ? of(undefined) : EMPTY)),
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
      map(() => undefined),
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
  error.ErrorText ||= ErrorModel.EmptyErrorText;
  return error;
}
