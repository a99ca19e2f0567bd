import { HttpClient, HttpErrorResponse, HttpRequest, HttpResponse } from '@angular/common/http';
import { Observable, catchError, throwError } from 'rxjs';
import { sendFromPage } from './browser-phone';

/** The statuses by which a phone says that a request never reached the server, so that it may be sent again. */
export const lostConnectionStatuses: readonly number[] = [-2, -3, 3, -6];

/** The request may have reached the server, but no answer came. */
export const noAnswerStatus = 599;

const noNetwork = -6;

/**
 * Sends a request the way phones do, where a lost connection has a status of its own.
 * Only a GET counts as never sent: anything else may have reached the server and mustn't happen twice.
 */
export function sendFromPhone(
  client: HttpClient,
  request: HttpRequest<unknown>,
): Observable<HttpResponse<unknown>> {
  return sendFromPage(client, request).pipe(
    catchError((failure: HttpErrorResponse) =>
      throwError(() =>
        failure.status === 0
          ? new HttpErrorResponse({
              error: failure.error as unknown,
              url: request.url,
              status: request.method === 'GET' ? noNetwork : noAnswerStatus,
            })
          : failure,
      ),
    ),
  );
}
