/*
 * Answers HTTP requests from a function that the test supplies. A subscription to what `send`
 * returns records the request, waits for `answer`, and turns the result into Angular's response or
 * error.
 */
import { HttpErrorResponse, HttpHeaders, HttpRequest, HttpResponse } from '@angular/common/http';
import { Observable, defer, of, switchMap, throwError } from 'rxjs';
import { Http } from '@/platform';

export interface TestAnswer {
  status?: number;
  body?: unknown;
  headers?: Record<string, string>;
}

/** A phone's HTTP client for tests of the request services themselves: `provideTestPhone({ http })`. */
export class TestHttp implements Http {
  /** What was asked so far, oldest first. */
  readonly sent: HttpRequest<unknown>[] = [];

  constructor(public answer: (request: HttpRequest<unknown>) => TestAnswer | Promise<TestAnswer>) {}

  send(request: HttpRequest<unknown>): Observable<HttpResponse<unknown>> {
    // Nothing is recorded before someone subscribes, and a second subscription counts as a second
    // request.
    return defer(async () => {
      this.sent.push(request);
      return this.answer(request);
    }).pipe(
      switchMap(({ status = 200, body = {}, headers }) => {
        const answer = { status, headers: new HttpHeaders(headers) };
        // Only 200 succeeds, so even a 204 arrives as an error. The body is JSON text both ways.
        return status === 200
          ? of(new HttpResponse({ ...answer, body: JSON.stringify(body) }))
          : throwError(() => new HttpErrorResponse({ ...answer, error: JSON.stringify(body) }));
      }),
    );
  }
}
