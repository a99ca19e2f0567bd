import { HttpClient, HttpErrorResponse, HttpRequest } from '@angular/common/http';
import { firstValueFrom, throwError } from 'rxjs';
import { lostConnectionStatuses, noAnswerStatus, sendFromPhone } from './lost-connection';

it.each([
  ['GET', 'may', lostConnectionStatuses],
  ['POST', 'may not', [noAnswerStatus]],
  ['DELETE', 'may not', [noAnswerStatus]],
])('a %s without an answer %s be sent again', async (method, _, statuses) => {
  const client = { request: () => throwError(() => new HttpErrorResponse({ status: 0 })) };
  const request = new HttpRequest<unknown>(method, '/', null);
  const sending = firstValueFrom(sendFromPhone(client as unknown as HttpClient, request));
  const { status } = await sending.catch((failure: HttpErrorResponse) => failure);
  expect(statuses).toContain(status);
});
