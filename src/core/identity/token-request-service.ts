import { Injectable, inject } from '@angular/core';
import { EMPTY, Observable, catchError, identity, map, of, switchMap, tap, throwError } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { saltedHash } from '@/core/hashes';
import { ContentType, ErrorModel, ResponseEnvelope, readData } from '@/core/http';
import { UserCredentialsService } from '@/core/session';
import { SessionRequestService } from '@/core/session-requests';
import { noteLoginTime } from '@/core/storage';
import { asList, utf8ToBase64 } from '@/core/utilities';
import { BaseRequestService } from '../http/base-request-service';
import { Exchange } from '../http/http-client-service';
import { addHeaderNoCache } from '../http/no-cache';
import { serializeBody } from '../http/request-body';
import { IdentityEndpoints } from './identity-endpoints';
import { GrantType, IdentityOptions } from './identity-options';

/** What is sent to get tokens, besides the app's own name and secret. */
export interface TokenForm {
  grant_type: GrantType;
  [field: string]: string | undefined;
}

export interface TokenAnswer {
  access_token: string;
  refresh_token?: string;
  /** Seconds. */
  expires_in?: number;
}

const noAccessToken = 'Не удалось получить access_token';

/** Requests to a server that trusts the bearer tokens of an identity server. A refused token is renewed once. */
@Injectable({ providedIn: 'root' })
export class TokenRequestService extends BaseRequestService {
  private readonly credentials = inject(UserCredentialsService);
  private readonly sessionRequests = inject(SessionRequestService);
  private readonly events = inject(GlobalEventService);

  constructor() {
    super();
    // Tokens that arrive after the logout must not be stored.
    this.events.onUnauthorize().subscribe(() => this.unsub());
  }

  /** Gets tokens for the stored login, unless it has some. False without a login or a grant that needs no input. */
  login(): Observable<boolean> {
    return this.credentials.get().pipe(
      switchMap((stored) => {
        const { GrantType } = IdentityOptions.Instance;
        if (!stored?.login || stored.accessToken) {
          return of(!!stored?.login);
        }
        if (GrantType !== 'vn' && GrantType !== 'on_behalf_of') {
          return of(false);
        }
        const userName = saltedHash(stored.login).slice(0, 10);
        const granted = GrantType === 'vn' ? this.getVnToken(userName) : this.getOnBehalfOfToken(userName);
        return granted.pipe(map(() => true));
      }),
    );
  }

  /** For the code of a link that the user was sent. */
  getALToken({ username, code }: { username: string; code: string }): Observable<void> {
    return this.getToken({ grant_type: 'auth_link', username, code });
  }

  getLPToken({ login, password }: { login: string; password: string }): Observable<void> {
    const token = IdentityOptions.Instance.RequestToken;
    return this.getToken({ grant_type: 'password', username: login, password, token });
  }

  getVnToken(username: string): Observable<void> {
    return this.getToken({ grant_type: 'vn', username });
  }

  /** For a user who has a session at the bank: the bank vouches for them. */
  getOnBehalfOfToken(username: string): Observable<void> {
    const { PelmaroClientId, PelmaroClientSecret, PelmaroScope, Scope } = IdentityOptions.Instance;
    const client = { client_id: PelmaroClientId, client_secret: PelmaroClientSecret, scope: PelmaroScope };
    const vouch = () =>
      this.sessionRequests.post(IdentityEndpoints.PelmaroOnBehalfOfToken, client, {
        contentType: ContentType.FormUrlEncoded,
      });
    const exchangeForTokens = (voucher: unknown) => {
      const auth_data = utf8ToBase64(JSON.stringify(voucher));
      const form = { username, auth_data, scope: Scope, provider: 'pelmaro' };
      return this.fetchTokens({ ...form, grant_type: 'on_behalf_of' }, { withCredentials: true });
    };
    return this.runLocked(['on_behalf_of', username], () =>
      readData(vouch()).pipe(
        switchMap(exchangeForTokens),
        map(() => undefined),
      ),
    );
  }

  /** Gets and stores the tokens of a grant, then the user's roles. */
  getToken(form: TokenForm): Observable<void> {
    return this.runLocked(form, () =>
      this.fetchTokens({ ...form, scope: IdentityOptions.Instance.Scope }).pipe(
        switchMap(() => this.getUserInfo()),
      ),
    );
  }

  /** Stores the user's roles with the credentials. */
  getUserInfo(): Observable<void> {
    return readData(this.getLocked<{ role?: string | string[] } | null>(IdentityEndpoints.UserInfo)).pipe(
      switchMap((info) => this.credentials.update({ roles: asList(info?.role) })),
    );
  }

  /** Requests that are refused at the same time share one renewal. */
  refreshToken(): Observable<TokenAnswer> {
    return this.runLocked('refresh', () =>
      this.credentials
        .get()
        .pipe(
          switchMap((stored) =>
            stored?.refreshToken
              ? this.fetchTokens({ grant_type: 'refresh_token', refresh_token: stored.refreshToken })
              : throwError(() => ErrorModel.create('Не удалось получить refresh_token')),
          ),
        ),
    );
  }

  /** Has the identity server withdraw the tokens, and forgets them. Without any, it ends without a value. */
  revokeToken(): Observable<void> {
    const revoke = (token: string) =>
      this.postForm(IdentityEndpoints.Revoke, { token_type_hint: 'refresh_token', token }).pipe(
        switchMap(() => this.credentials.update(toCredentials())),
      );
    return this.runLocked('revoke', () =>
      this.credentials
        .get()
        .pipe(switchMap((stored) => (stored?.refreshToken ? revoke(stored.refreshToken) : EMPTY))),
    );
  }

  testApiRequest<T>(url: string): Observable<ResponseEnvelope<T>> {
    return this.getLocked(url);
  }

  protected override send(exchange: Exchange): Observable<ResponseEnvelope> {
    const hasBody = exchange.method === 'POST' || exchange.method === 'PUT';
    const request = addHeaderNoCache({
      ...exchange,
      body: serializeBody(exchange.body, exchange.contentType),
    });
    const sendWith = (token: string) => {
      const proven = { ...request, headers: { ...request.headers, Authorization: `Bearer ${token}` } };
      return hasBody ? this.sendInTime(proven) : this.http.request(proven);
    };
    return this.getAccessToken().pipe(
      switchMap((token) =>
        sendWith(token).pipe(
          catchError((refusal: ErrorModel) =>
            refusal.StatusCode === 401
              ? this.replace(token).pipe(switchMap(sendWith))
              : throwError(() => refusal),
          ),
        ),
      ),
      hasBody ? tap(() => noteLoginTime()) : identity,
    );
  }

  private getAccessToken(): Observable<string> {
    return this.credentials.get().pipe(
      map((stored) => {
        if (!stored?.accessToken) {
          throw ErrorModel.create(noAccessToken);
        }
        return stored.accessToken;
      }),
    );
  }

  /** The successor of a refused token; another request may have fetched it meanwhile. */
  private replace(refused: string): Observable<string> {
    const renew = () =>
      this.refreshToken().pipe(
        map(({ access_token }) => access_token),
        catchError((failure: ErrorModel) => {
          // Only a refusal ends the session: after a lost answer the next request tries again.
          if (failure.IsUnanswered || (failure.StatusCode ?? 0) >= 500) {
            throw failure;
          }
          this.events.unauthorizationEvent();
          throw ErrorModel.create(
            `refreshTokenError. ${noAccessToken} = ${failure.ErrorText ?? failure.StatusCode}`,
          );
        }),
      );
    return this.getAccessToken().pipe(switchMap((token) => (token === refused ? renew() : of(token))));
  }

  private fetchTokens(form: TokenForm, more?: Partial<Exchange>): Observable<TokenAnswer> {
    return this.postForm<Partial<TokenAnswer> | null>(IdentityEndpoints.Token, form, more).pipe(
      switchMap((answer) => {
        if (!answer?.access_token) {
          throw new ErrorModel().explainUnanswered(noAccessToken);
        }
        // A renewal that brings no new refresh token leaves the old one valid.
        const tokens = { refresh_token: form['refresh_token'], ...answer, access_token: answer.access_token };
        return this.credentials.update(toCredentials(tokens)).pipe(map(() => tokens));
      }),
    );
  }

  private postForm<T>(url: string, form: object, more?: Partial<Exchange>): Observable<T> {
    const { ClientId, ClientSecret } = IdentityOptions.Instance;
    const contentType = ContentType.FormUrlEncoded;
    const body = serializeBody({ ...form, client_id: ClientId, client_secret: ClientSecret }, contentType);
    return readData(this.http.request({ method: 'POST', url, body, contentType, ...more })) as Observable<T>;
  }

  /** Starts now, unless the same is under way. Each kind of step has its own key, so that none waits for itself. */
  private runLocked<T>(key: unknown, step: () => Observable<T>): Observable<T> {
    return this.container.run(() => this.start(step), `identity ${JSON.stringify(key)}`);
  }
}

function toCredentials(tokens?: TokenAnswer) {
  return {
    accessToken: tokens?.access_token,
    refreshToken: tokens?.refresh_token,
    expires_in: tokens?.expires_in,
  };
}
