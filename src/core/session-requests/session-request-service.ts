import { HttpHeaders } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Observable, catchError, from, map, switchMap, tap, throwError } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ErrorModel, ResponseEnvelope, readData } from '@/core/http';
import { UserCredentials, UserCredentialsService } from '@/core/session';
import { csrfTokenKey, noteLoginTime } from '@/core/storage';
import { firstValueIfAny, utf8ToBase64 } from '@/core/utilities';
import { readChallenge } from '../http/digest';
import { DigestHeaderService } from '../http/digest-header-service';
import { Exchange } from '../http/http-client-service';
import { addHeaderNoCache } from '../http/no-cache';
import { RefreshableRequestService } from '../http/refreshable-request-service';
import { serializeBody } from '../http/request-body';

/**
 * Requests to a server that keeps a session: the user logs in once, and from then on the server's cookie and its
 * CSRF token prove each request. The password isn't kept, so an expired session needs a new login.
 */
@Injectable({ providedIn: 'root' })
export class SessionRequestService extends RefreshableRequestService {
  private readonly credentials = inject(UserCredentialsService);
  private readonly digests = inject(DigestHeaderService);
  private leaving?: Promise<void>;

  constructor() {
    super();
    inject(GlobalEventService)
      .onUnauthorize()
      .subscribe(() => this.forgetSession());
  }

  get xsfrToken(): string | null {
    return localStorage.getItem(csrfTokenKey);
  }

  /** Opens a session: with "HDigest" if the options name that kind, otherwise with HTTP Basic. */
  authenticate(credentials: UserCredentials): Observable<boolean> {
    const { login, password, demo = false } = credentials;
    const logIn = () =>
      this.requestOptions.digestType === 'HDigest'
        ? this.authenticateDigest(credentials)
        : this.authenticateBasic(credentials);
    const open = () =>
      readData(logIn().pipe(tap(({ Headers }) => this.saveCSRFtoken(Headers)))).pipe(
        switchMap(() => this.credentials.set({ login, demo })),
        map(() => true),
      );
    return this.container.run(() => this.start(open), JSON.stringify(['login', login, password]));
  }

  /** Ends the session. It is gone from the phone even when the server can't be told; then the stream fails. */
  logout(): Observable<void> {
    this.leaving ??= this.logoutInternal().finally(() => (this.leaving = undefined));
    return from(this.leaving);
  }

  protected override send(exchange: Exchange): Observable<ResponseEnvelope> {
    const token = this.xsfrToken;
    return this.sendInTime(
      addHeaderNoCache({
        ...exchange,
        headers: { ...exchange.headers, ...(token && { [csrfTokenKey]: token }) },
        body: serializeBody(exchange.body, exchange.contentType),
        withCredentials: true,
      }),
    ).pipe(tap(() => noteLoginTime()));
  }

  private authenticateBasic({ login = '', password = '' }: UserCredentials): Observable<ResponseEnvelope> {
    return isPrivateConnection(this.requestOptions.loginEndpoint)
      ? this.postLogin(`Basic ${utf8ToBase64(`${login}:${password}`)}`)
      : throwError(() => ErrorModel.create('Пароль можно передать только по защищенному соединению.'));
  }

  private authenticateDigest(credentials: UserCredentials): Observable<ResponseEnvelope> {
    const digest = this.digests.create(credentials, 'HDigest');
    const answerChallenge = ({ Headers }: ErrorModel) => {
      const challenge = readChallenge(Headers?.get('WWW-Authenticate'));
      return from(digest.getSecondHeader('POST', this.requestOptions.loginEndpoint, challenge)).pipe(
        switchMap((proof) => this.postLogin(proof)),
        // A server may want its token back with the next try.
        tap({ error: (refusal: ErrorModel) => this.saveCSRFtoken(refusal.Headers) }),
      );
    };
    return this.postLogin(digest.getFirstHeader()).pipe(
      catchError((refusal: ErrorModel) =>
        refusal.StatusCode === 401 ? answerChallenge(refusal) : throwError(() => refusal),
      ),
    );
  }

  private postLogin(Authorization: string): Observable<ResponseEnvelope> {
    return this.send({ method: 'POST', url: this.requestOptions.loginEndpoint, headers: { Authorization } });
  }

  private async logoutInternal(): Promise<void> {
    this.unsub();
    try {
      await firstValueIfAny(readData(this.get(this.requestOptions.logoutEndpoint, { isQuiet: true })));
    } finally {
      this.forgetSession();
      await firstValueIfAny(this.credentials.clear());
    }
  }

  private saveCSRFtoken(headers?: HttpHeaders): void {
    const token = headers?.get(csrfTokenKey);
    if (token) {
      localStorage.setItem(csrfTokenKey, token);
    }
  }

  private forgetSession(): void {
    this.unsub();
    localStorage.removeItem(csrfTokenKey);
  }
}

/** HTTP Basic sends the password as it is: only HTTPS, or a server on this very machine, keeps it from others. */
function isPrivateConnection(url: string): boolean {
  const { protocol, hostname } = new URL(url, document.baseURI);
  return protocol === 'https:' || ['localhost', '127.0.0.1', '[::1]'].includes(hostname);
}
