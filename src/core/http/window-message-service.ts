import { Injectable } from '@angular/core';
import { Observable, filter, fromEvent, map } from 'rxjs';
import { safeJsonParse } from '@/core/utilities';

export interface WindowMessage<T = unknown> {
  name: string;
  value: T;
}

/** Talks to a page that shows the app in a frame. That page is always named by its origin, never by "*". */
@Injectable({ providedIn: 'root' })
export class WindowMessageService {
  /** A message without a name or a value isn't sent. */
  sendMessage({ name, value }: WindowMessage, origin: string): void {
    checkOrigin(origin);
    if (name && value) {
      window.parent.postMessage(JSON.stringify({ name, value }), origin);
    }
  }

  /** The values of the messages with this name that come from this origin. */
  subscribeMessage<T = unknown>(name: string, origin: string): Observable<T> {
    checkOrigin(origin);
    return fromEvent<MessageEvent<unknown>>(window, 'message').pipe(
      filter((event) => event.origin === origin),
      map(({ data }) => (typeof data === 'string' ? (safeJsonParse(data) as WindowMessage<T> | null) : null)),
      filter((message): message is WindowMessage<T> => message?.name === name),
      map(({ value }) => value),
    );
  }
}

function checkOrigin(origin: string): void {
  if (!origin || origin === '*') {
    throw new Error('The other window must be named by its origin');
  }
}
