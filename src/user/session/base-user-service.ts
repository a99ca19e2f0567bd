import { Injectable, inject } from '@angular/core';
import { EMPTY, Observable, catchError, defer, finalize, map, merge, of, throwError, timeout } from 'rxjs';
import { Dialogs } from '@/core/dialogs';
import { GlobalEventService } from '@/core/events';
import { ErrorModel, RequestOptionsArgs, readData, requestService } from '@/core/http';
import { SessionLock, UserCredentials, UserCredentialsService } from '@/core/session';
import { ApiPaths } from '@/core/settings';

/** What the bank says about a session. */
export interface SessionState {
  /** True or "true" when the user must choose a new password first. */
  passwordExpired?: boolean | string;
  userIdentity?: string;
}

const farewellTime = 3000;

/** Who is logged in: entering, asking the bank about the session, leaving. */
@Injectable({ providedIn: 'root' })
export class BaseUserService {
  /** The current login is the demo user's, and all requests go to the demo bank. */
  IsDemoMode = false;

  protected readonly requestService = inject(requestService);
  protected readonly userStorage = inject(UserCredentialsService);
  protected readonly globalEventService = inject(GlobalEventService);
  private readonly sessionLock = inject(SessionLock);
  private readonly dialogs = inject(Dialogs, { optional: true });
  private readonly farewells: (() => Observable<unknown>)[] = [];

  constructor() {
    ApiPaths.setInjector(this);
    this.globalEventService.onUnauthorize().subscribe(() => (this.IsDemoMode = false));
  }

  /** Proves login and password to the bank and then stores them. */
  authenticate(credentials: UserCredentials): Observable<boolean> {
    return this.requestService.authenticate(credentials);
  }

  /** Asks the bank whether the session is good. A bank that doesn't know the question has nothing against it. */
  checkAuth(options?: RequestOptionsArgs): Observable<SessionState> {
    const question = { passwordExpiredOption: true, userIdentityOption: true };
    return readData(this.requestService.post<SessionState | null>(ApiPaths.Ping, question, options)).pipe(
      map((state) => {
        if (!state) {
          throw new ErrorModel();
        }
        return state;
      }),
      catchError((error: ErrorModel) =>
        error.StatusCode === 404 ? of({ passwordExpired: false, userIdentity: '' }) : throwError(() => error),
      ),
    );
  }

  getUserCredentials(): Observable<UserCredentials | null> {
    return this.userStorage.get();
  }

  setUserCredentials(credentials: UserCredentials): Observable<void> {
    return this.userStorage.set(credentials);
  }

  /** A last request that needs the credentials, sent before they are forgotten. Logging out waits for it only briefly. */
  beforeLogout(farewell: () => Observable<unknown>): void {
    this.farewells.push(farewell);
  }

  logout(): void {
    this.sessionLock.lock();
    const endWait = this.dialogs?.showWait('Выход...');
    merge(
      ...this.farewells.map((farewell) =>
        defer(farewell).pipe(
          timeout(farewellTime),
          catchError(() => EMPTY),
        ),
      ),
    )
      .pipe(
        finalize(() => {
          endWait?.();
          this.globalEventService.unauthorizationEvent();
        }),
      )
      .subscribe();
  }
}
