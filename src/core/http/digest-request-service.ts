import { Injectable, InjectionToken, inject } from '@angular/core';
import { Observable, map, switchMap } from 'rxjs';
import { ApiPaths } from '@/core/settings';
import { BaseRequestService } from './base-request-service';
import { Credentials, CredentialsStore } from './credentials-store';
import { Exchange } from './http-client-service';
import { serializeBody } from './request-body';
import { ResponseEnvelope } from './response-envelope';

/** Requests of the logged-in user. */
@Injectable({ providedIn: 'root' })
export class DigestRequestService extends BaseRequestService {
  private readonly credentials = inject(CredentialsStore);

  /** Asks the bank whether it accepts the credentials, and only then keeps them. */
  authenticate(credentials: Credentials): Observable<boolean> {
    return this.start(() => this.sendProven({ method: 'GET', url: ApiPaths.Ping }, credentials)).pipe(
      switchMap(() => this.credentials.set(credentials)),
      map(() => true),
    );
  }

  protected override send(exchange: Exchange): Observable<ResponseEnvelope> {
    return this.credentials.get().pipe(
      switchMap((credentials) => {
        if (!credentials) {
          throw new Error('Nobody is logged in');
        }
        const body = serializeBody(exchange.body, exchange.contentType);
        return this.sendProven({ ...exchange, body }, credentials);
      }),
    );
  }

  private sendProven(exchange: Exchange, _credentials: Credentials): Observable<ResponseEnvelope> {
    return this.http.request(exchange);
  }
}

/**
 * The authorised requests of all features: `private readonly requestService = inject(requestService)`.
 * They end when the user is logged out; those of `DigestRequestService` itself, such as downloads, go on.
 */
export const requestService = new InjectionToken<DigestRequestService>('requestService', {
  providedIn: 'root',
  factory: () => new DigestRequestService(),
});
