import { inject } from '@angular/core';
import { AsyncSubject, Observable, ReplaySubject, catchError, defer, takeUntil, throwError } from 'rxjs';
import { ApiPaths } from '@/core/settings';
import { newGuid } from '@/core/utilities';
import { AppHttpHandlerService } from './app-http-handler-service';
import { ErrorModel } from './error-model';
import { Exchange, HttpClientService } from './http-client-service';
import { addUrlParams } from './request-body';
import { RequestOptionsArgs } from './request-options';
import { ResponseEnvelope } from './response-envelope';

/**
 * Requests to the bank. Each starts when it is called, whether or not anybody subscribes, and its stream
 * delivers one answer, fails with an `ErrorModel`, or, when the request was dropped, ends without a value.
 *
 * "Locked" requests that ask the same thing at the same time are sent once and share the answer.
 */
export abstract class BaseRequestService {
  protected readonly http = inject(HttpClientService);

  private readonly connection = inject(AppHttpHandlerService);
  private readonly shared = new Map<string, Observable<ResponseEnvelope>>();
  private dropped = new ReplaySubject<void>(1);

  get<T>(url: string, options?: RequestOptionsArgs): Observable<ResponseEnvelope<T>> {
    return this.request('GET', url, undefined, options);
  }

  delete<T>(url: string, options?: RequestOptionsArgs): Observable<ResponseEnvelope<T>> {
    return this.request('DELETE', url, undefined, options);
  }

  post<T>(url: string, data?: unknown, options?: RequestOptionsArgs): Observable<ResponseEnvelope<T>> {
    return this.request('POST', url, data, options);
  }

  put<T>(url: string, data?: unknown, options?: RequestOptionsArgs): Observable<ResponseEnvelope<T>> {
    return this.request('PUT', url, data, options);
  }

  getLocked<T>(url: string, options?: RequestOptionsArgs): Observable<ResponseEnvelope<T>> {
    return this.share('GET', url, undefined, options);
  }

  deleteLocked<T>(url: string, options?: RequestOptionsArgs): Observable<ResponseEnvelope<T>> {
    return this.share('DELETE', url, undefined, options);
  }

  postLocked<T>(url: string, data?: unknown, options?: RequestOptionsArgs): Observable<ResponseEnvelope<T>> {
    return this.share('POST', url, data, options);
  }

  putLocked<T>(url: string, data?: unknown, options?: RequestOptionsArgs): Observable<ResponseEnvelope<T>> {
    return this.share('PUT', url, data, options);
  }

  /** Drops every request that hasn't been answered yet: their streams end without a value. */
  unsub(): void {
    this.dropped.next();
    this.dropped = new ReplaySubject(1);
  }

  /** Sends one request; called again for each new try. */
  protected abstract send(exchange: Exchange): Observable<ResponseEnvelope>;

  /** Starts now and keeps the answer for whoever subscribes. */
  protected start<T>(attempt: () => Observable<T>, isQuiet = false): Observable<T> {
    const answer = new AsyncSubject<T>();
    const sent = defer(attempt).pipe(
      catchError((failure) => {
        throw toErrorModel(failure);
      }),
    );
    sent
      .pipe(
        catchError((error: ErrorModel) =>
          isQuiet ? throwError(() => error) : this.connection.handleError(error, () => sent),
        ),
        takeUntil(this.dropped),
      )
      .subscribe(answer);
    return answer.asObservable();
  }

  private request<T>(
    method: string,
    url: string,
    data?: unknown,
    { params, isQuiet, ...options }: RequestOptionsArgs = {},
  ): Observable<ResponseEnvelope<T>> {
    return this.start(() => {
      checkPath(url);
      return this.send({ ...options, method, url: addUrlParams(url, params), body: data });
    }, isQuiet) as Observable<ResponseEnvelope<T>>;
  }

  private share<T>(
    method: string,
    url: string,
    data?: unknown,
    options: RequestOptionsArgs = {},
  ): Observable<ResponseEnvelope<T>> {
    const key = options.token ?? keyOf([method, url, options.params, data]);
    const running = this.shared.get(key);
    if (running) {
      return running as Observable<ResponseEnvelope<T>>;
    }
    const answer = this.request<T>(method, url, data, options);
    this.shared.set(key, answer);
    const forget = () => this.shared.delete(key);
    answer.subscribe({ error: forget, complete: forget });
    return answer;
  }
}

/** The same text for the same question. No two files count as the same. */
function keyOf(question: unknown[]): string {
  return JSON.stringify(question, (_, value: unknown) => (value instanceof Blob ? newGuid() : value));
}

/** An endpoint that isn't configured must not end at the root of the interface, nor at the app's own page. */
function checkPath(url: string): void {
  const [path] = url.split('?');
  const roots = [ApiPaths.BasePath, ApiPaths.RestPath, ApiPaths.ClientRestPath, ApiPaths.PublicPath];
  if (!path || roots.includes(path)) {
    throw new Error(`No path is configured for this request: "${url}"`);
  }
}

/** Failures that are no answer, such as a timeout, say nothing to the user: dialogs show their general text. */
function toErrorModel(failure: unknown): ErrorModel {
  return failure instanceof ErrorModel ? failure : Object.assign(new ErrorModel(), { OriginError: failure });
}
