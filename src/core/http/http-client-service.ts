import { HttpErrorResponse, HttpHeaders, HttpRequest, HttpResponse } from '@angular/common/http';
import { Injectable, inject, isDevMode } from '@angular/core';
import { Observable, catchError, from, mergeMap, takeUntil, throwError, timeout } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { LoggerService } from '@/core/logging';
import { safeJsonParse } from '@/core/utilities';
import { Phone, noAnswerStatus } from '@/platform';
import { ErrorModel, isErrorRecord } from './error-model';
import { logged } from './request-log';
import { ContentType, RequestOptionsArgs } from './request-options';
import { ResponseEnvelope } from './response-envelope';
import { xmlToJson } from './xml-parser';

/** One exchange with a server. An object as body is sent as JSON. */
export interface Exchange extends Pick<RequestOptionsArgs, 'headers' | 'contentType' | 'responseType'> {
  method: string;
  url: string;
  body?: unknown;
  /** Cookies go along, also to another origin. */
  withCredentials?: boolean;
  /** Seconds that the caller allows, for the services that set a limit. */
  timeout?: number;
}

/** What goes into Content-Type. The others are left to the browser: a form needs its boundary. */
const contentTypes: Partial<Record<ContentType, string>> = {
  [ContentType.JSON]: 'application/json',
  [ContentType.FormUrlEncoded]: 'application/x-www-form-urlencoded',
  [ContentType.Text]: 'text',
};

/** Milliseconds after which no answer is expected any more. */
const longestWait = 60_000;

/** The one door through which requests leave the app. */
@Injectable({ providedIn: 'root' })
export class HttpClientService {
  private readonly phone = inject(Phone);
  private readonly logger = inject(LoggerService);
  private readonly loggedOut = inject(GlobalEventService).onUnauthorize();

  /**
   * Delivers one answer with its body read, or fails with the `ErrorModel` of a refusal. A logout ends it without a value:
   * the next user gets nothing that the former one asked for.
   */
  request({
    url,
    method,
    body,
    headers,
    contentType = ContentType.JSON,
    responseType = 'json',
    withCredentials,
  }: Exchange): Observable<ResponseEnvelope> {
    const type = contentTypes[contentType];
    const request = new HttpRequest(method, url, body, {
      headers: new HttpHeaders({ ...(type && { 'Content-Type': type }), ...headers }),
      // JSON comes as text, too: only the answer tells whether it isn't XML.
      responseType: responseType === 'blob' ? 'blob' : 'text',
      withCredentials,
      // Chromium sends equal requests one after another, as its cache might answer the next. The first exchange of all
      // authorised requests is the same.
      cache: 'no-store',
    });
    const answer = this.phone.http.send(request).pipe(
      timeout({
        first: longestWait,
        with: () => throwError(() => new HttpErrorResponse({ url, status: noAnswerStatus })),
      }),
      mergeMap((answer) => readAnswer(answer, responseType)),
      catchError((failure) => from(readRefusal(failure))),
      takeUntil(this.loggedOut),
    );
    // A phone has no panel that shows its requests to a developer.
    return this.phone.system !== 'web' && isDevMode() ? answer.pipe(logged(request, this.logger)) : answer;
  }
}

async function readAnswer(
  answer: HttpResponse<unknown>,
  responseType: Exchange['responseType'],
): Promise<ResponseEnvelope> {
  const Data = responseType === 'json' ? readText(answer.body as string, answer.headers) : answer.body;
  if (responseType !== 'json') {
    await refuseErrorRecord(Data);
  }
  return { StatusCode: answer.status, Headers: answer.headers, Data };
}

/** In place of a file or a text the bank may send why there is none. */
async function refuseErrorRecord(content: unknown): Promise<void> {
  const isFile = content instanceof Blob;
  if (isFile && !content.type.startsWith('application/json')) {
    return;
  }
  const record = safeJsonParse(isFile ? await content.text() : `${content}`);
  if (isErrorRecord(record)) {
    throw new ErrorModel(record);
  }
}

async function readRefusal(failure: unknown): Promise<never> {
  if (!(failure instanceof HttpErrorResponse)) {
    throw failure;
  }
  const body: unknown = failure.error instanceof Blob ? await failure.error.text() : failure.error;
  throw ErrorModel.fromHttpError(failure, typeof body === 'string' ? safeJsonParse(body) : body);
}

function readText(text: string | null, headers: HttpHeaders): unknown {
  const [mediaType] = (headers.get('Content-Type') ?? '').split(';');
  if (mediaType === 'text/xml' || mediaType === 'application/atom+xml') {
    return xmlToJson(text ?? '');
  }
  return text ? JSON.parse(text) : null;
}
