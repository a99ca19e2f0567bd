import { HttpErrorResponse, HttpHeaders, HttpRequest, HttpResponse } from '@angular/common/http';
import { defer } from 'rxjs';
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

  send(request: HttpRequest<unknown>) {
    return defer(async () => {
      this.sent.push(request);
      const { status = 200, body = {}, headers } = await this.answer(request);
      const answer = { status, headers: new HttpHeaders(headers) };
      if (status !== 200) {
        throw new HttpErrorResponse({ ...answer, error: JSON.stringify(body) });
      }
      return new HttpResponse<unknown>({ ...answer, body: JSON.stringify(body) });
    });
  }
}
