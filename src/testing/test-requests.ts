import { HttpHeaders } from '@angular/common/http';
import { Provider } from '@angular/core';
import { Observable, defer, isObservable, map, of } from 'rxjs';
import { AnonymousRequestService, RequestOptionsArgs, ResponseEnvelope, requestService } from '@/core/http';

export interface SentRequest {
  method: 'GET' | 'DELETE' | 'POST' | 'PUT';
  url: string;
  params: Record<string, unknown>;
  body?: unknown;
}

/**
 * Stands in for the request services, with and without a login:
 *
 *     const requests = new TestRequests(({ url }) => (url.endsWith('card') ? cards : NEVER));
 *     TestBed.configureTestingModule({ providers: requests.providers });
 *
 * `answer` gives the answer's data or a stream of it, and fails the request by throwing.
 */
export class TestRequests {
  /** What was asked so far, oldest first. */
  readonly sent: SentRequest[] = [];
  readonly providers: Provider[];

  constructor(public answer: (request: SentRequest) => unknown) {
    const get = (url: string, options?: RequestOptionsArgs) => this.send('GET', url, options);
    const remove = (url: string, options?: RequestOptionsArgs) => this.send('DELETE', url, options);
    const post = (url: string, body?: unknown, options?: RequestOptionsArgs) =>
      this.send('POST', url, options, body);
    const put = (url: string, body?: unknown, options?: RequestOptionsArgs) =>
      this.send('PUT', url, options, body);
    const useValue = {
      get,
      getLocked: get,
      delete: remove,
      deleteLocked: remove,
      post,
      postLocked: post,
      put,
      putLocked: put,
      unsub: () => {},
    };
    this.providers = [requestService, AnonymousRequestService].map((provide) => ({ provide, useValue }));
  }

  private send(
    method: SentRequest['method'],
    url: string,
    options?: RequestOptionsArgs,
    body?: unknown,
  ): Observable<ResponseEnvelope> {
    return defer(() => {
      const request = { method, url, params: { ...options?.params }, body };
      this.sent.push(request);
      const answer = this.answer(request);
      return isObservable(answer) ? answer : of(answer);
    }).pipe(map((Data) => ({ StatusCode: 200, Headers: new HttpHeaders(), Data })));
  }
}
