import { Injectable, InjectionToken, inject } from '@angular/core';
import { Observable, catchError, map, of, switchMap, tap, throwError } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { Credentials, CredentialsStore } from './credentials-store';
import { Challenge, Digest, readChallenge } from './digest';
import { DigestHeaderService } from './digest-header-service';
import { ErrorCodeKind } from './error-code-kind';
import { ErrorModel } from './error-model';
import { Exchange } from './http-client-service';
import { LoginRefusal } from './login-refusal';
import { RefreshableRequestService } from './refreshable-request-service';
import { serializeBody } from './request-body';
import { ResponseEnvelope } from './response-envelope';
import { UnauthorizedError } from './unauthorized-error';

/** Requests of the logged-in user. Each is two exchanges: one for a challenge, and the request that answers it. */
@Injectable({ providedIn: 'root' })
export class DigestRequestService extends RefreshableRequestService {
  private readonly credentials = inject(CredentialsStore);
  private readonly digests = inject(DigestHeaderService);
  private readonly events = inject(GlobalEventService);
  private readonly loginRefusal = inject(LoginRefusal);

  /** Asks the bank whether it accepts the credentials, and only then keeps them. */
  authenticate(credentials: Credentials): Observable<boolean> {
    return this.verify(credentials).pipe(
      switchMap(() => this.credentials.set(credentials)),
      map(() => true),
    );
  }

  /** Delivers when the bank accepts these credentials, whichever are kept. */
  verify(credentials: Credentials): Observable<unknown> {
    return this.start(() => this.ping(credentials));
  }

  /** Each request proves itself, so the bank has no session to end. */
  logout(): Observable<void> {
    return of(undefined);
  }

  protected override send(exchange: Exchange): Observable<ResponseEnvelope> {
    const body = serializeBody(exchange.body, exchange.contentType);
    return this.credentials.get().pipe(
      switchMap((credentials) => {
        if (!credentials) {
          throw new UnauthorizedError();
        }
        const request = { ...exchange, body };
        const isPing = exchange.url === this.requestOptions.pingEndpoint;
        return this.prove(request, credentials).pipe(
          switchMap((proven) => (isPing ? of(proven) : this.awaitLogin(credentials, proven))),
          switchMap((proven) =>
            this.http
              .request(proven)
              .pipe(catchError((refusal: ErrorModel) => this.checkRefusal(refusal, request, credentials))),
          ),
          tap(() => this.loginRefusal.forget()),
        );
      }),
    );
  }

  /**
   * The login is refused only if the bank refuses a ping as well: a refusal with a code of its own may be about this
   * request alone. One without may be about its proof alone, for a browser repeats a request whose connection broke, and
   * the bank takes no proof twice. Then nobody knows whether the first of the two did its work.
   */
  private checkRefusal(
    refusal: ErrorModel,
    exchange: Exchange,
    credentials: Credentials,
  ): Observable<ResponseEnvelope> {
    const { StatusCode, ErrorCode = ErrorCodeKind.AuthError } = refusal;
    if (StatusCode !== 401) {
      return throwError(() => refusal);
    }
    const isProofRefused = ErrorCode === ErrorCodeKind.AuthError;
    const failure = isProofRefused
      ? new ErrorModel().explainUnanswered(
          'Связь с ним прервалась. Проверьте, выполнена ли операция, прежде чем повторить её.',
        )
      : refusal;
    return this.pingOnce(credentials).pipe(
      catchError(({ StatusCode }: ErrorModel) => {
        if (StatusCode !== 401) {
          throw failure;
        }
        if (isProofRefused || !refusal.ErrorText) {
          // Whoever is at work has typed neither login nor password.
          refusal.ErrorText = 'Банк больше не подтверждает ваш вход. Войдите снова.';
        }
        this.loginRefusal.remember(credentials, refusal);
        throw refusal;
      }),
      switchMap(() =>
        isProofRefused && exchange.method === 'GET'
          ? this.sendProven(exchange, credentials)
          : throwError(() => failure),
      ),
    );
  }

  /** The bank locks out whoever goes on trying an old password: after a refusal only a ping does, once a minute while the user is there. */
  private awaitLogin(credentials: Credentials, proven: Exchange): Observable<Exchange> {
    const refused = this.loginRefusal.find(credentials);
    if (!refused) {
      return of(proven);
    }
    if (!refused.mayBeTried) {
      return throwError(() => refused.refusal);
    }
    return this.pingOnce(credentials).pipe(
      tap(() => this.loginRefusal.forget()),
      map(() => proven),
      catchError((failure: ErrorModel) => {
        if (failure.StatusCode !== 401) {
          throw failure;
        }
        this.loginRefusal.remember(credentials, refused.refusal);
        throw refused.refusal;
      }),
    );
  }

  /** One ping speaks for all requests side by side. */
  private pingOnce(credentials: Credentials): Observable<unknown> {
    return this.container.run(() => this.ping(credentials), JSON.stringify(credentials));
  }

  private ping(credentials: Credentials): Observable<ResponseEnvelope> {
    return this.sendProven({ method: 'GET', url: this.requestOptions.pingEndpoint }, credentials);
  }

  private sendProven(exchange: Exchange, credentials: Credentials): Observable<ResponseEnvelope> {
    return this.prove(exchange, credentials).pipe(switchMap((proven) => this.http.request(proven)));
  }

  /** The request with the answer to a challenge of its own. */
  private prove(exchange: Exchange, credentials: Credentials): Observable<Exchange> {
    const digest = this.digests.create(credentials, this.requestOptions.digestType);
    return this.getChallenge(digest).pipe(
      switchMap(async (challenge) => {
        const Authorization =
          challenge && (await digest.getSecondHeader(exchange.method, exchange.url, challenge));
        return { ...exchange, headers: { ...exchange.headers, ...(Authorization && { Authorization }) } };
      }),
    );
  }

  /** The server refuses this first exchange and says in its refusal what to prove; without one it wants no proof. */
  private getChallenge(digest: Digest): Observable<Challenge | undefined> {
    const headers = { Authorization: digest.getFirstHeader() };
    return this.http.request({ method: 'GET', url: this.requestOptions.pingEndpoint, headers }).pipe(
      map(() => undefined),
      catchError((refusal: ErrorModel) => {
        if (refusal.StatusCode !== 401) {
          throw refusal;
        }
        const challenge = readChallenge(refusal.Headers?.get('WWW-Authenticate'));
        if (challenge.deviceIsNotRegistered === 'true' && this.credentials.isCheckDeviceNotRegistered) {
          this.events.unauthorizationEvent();
          throw refusal;
        }
        return of(challenge);
      }),
    );
  }
}

/**
 * The authorised requests of all features: `private readonly requestService = inject(requestService)`.
 * Like all requests they end with a logout, and also when the company changes; those of `DigestRequestService` itself,
 * which fetch files, then go on.
 */
export const requestService = new InjectionToken<DigestRequestService>('requestService', {
  providedIn: 'root',
  factory: () => new DigestRequestService(),
});
