import { inject } from '@angular/core';
import {
  AsyncSubject,
  Observable,
  ReplaySubject,
  catchError,
  defer,
  takeUntil,
  tap,
  throwError,
  timeout,
} from 'rxjs';
import { LogLevel, LoggerService, trace } from '@/core/logging';
import { ApiPaths, CoreSettings } from '@/core/settings';
import { newGuid } from '@/core/utilities';
import { AppHttpHandlerService } from './app-http-handler-service';
import { ErrorModel } from './error-model';
import { Exchange, HttpClientService } from './http-client-service';
import { addUrlParams } from './request-body';
import { maskUrl } from './request-log';
import { RequestOptionsArgs } from './request-options';
import { ResponseEnvelope } from './response-envelope';
import { StartedRequestsContainer } from './started-requests-container';

/**
 * Requests to the bank. Each starts when it is called, whether or not anybody subscribes, and its stream
 * delivers one answer, fails with an `ErrorModel`, or, when the request was dropped, ends without a value.
 *
 * "Locked" requests that ask the same thing at the same time are sent once and share the answer.
 */
export abstract class BaseRequestService {
  /** The locked requests that are under way. */
  readonly container = new StartedRequestsContainer();

  protected readonly http = inject(HttpClientService);

  private readonly connection = inject(AppHttpHandlerService);
  private readonly logger = inject(LoggerService);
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
    trace('Отписка от запросов');
    this.dropped.next();
    this.dropped = new ReplaySubject(1);
  }

  /** Lets the locked requests that are under way go on, but nobody joins them any more. */
  clearContainer(): void {
    this.container.removeAll();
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

  /** Sends the request, and fails when its answer takes longer than the caller or else the settings allow. */
  protected sendInTime(exchange: Exchange): Observable<ResponseEnvelope> {
    const seconds = exchange.timeout ?? CoreSettings.Instance.CoreOptions.HttpRequestTimeout;
    const answer = this.http.request(exchange);
    return seconds > 0 ? answer.pipe(timeout(seconds * 1000)) : answer;
  }

  private request<T>(
    method: string,
    url: string,
    data?: unknown,
    { params, isQuiet, ...options }: RequestOptionsArgs = {},
  ): Observable<ResponseEnvelope<T>> {
    const { timeout: seconds, ...headers } = options.headers ?? {};
    const timeout = Number(seconds) > 0 ? Number(seconds) : undefined;
    return this.start(() => {
      checkPath(url);
      return this.send({ ...options, headers, timeout, method, url: addUrlParams(url, params), body: data });
    }, isQuiet) as Observable<ResponseEnvelope<T>>;
  }

  private share<T>(
    method: string,
    url: string,
    data?: unknown,
    options: RequestOptionsArgs = {},
  ): Observable<ResponseEnvelope<T>> {
    const key = options.token ?? keyOf([method, url, options.params, data]);
    // The answer itself stays out of the log: it may hold secrets.
    const log = ({ StatusCode }: ResponseEnvelope<T>) =>
      this.logger.write(LogLevel.Debug, `response [${newGuid()}] received:`, StatusCode, maskUrl(url));
    return this.container.run(() => this.request<T>(method, url, data, options).pipe(tap(log)), key);
  }
}

/** Names a question: equal questions have equal keys, but no two files count as equal. */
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
