import { Injectable, inject } from '@angular/core';
import { EMPTY, Observable, Subject, filter, map, takeUntil } from 'rxjs';
import { Phone } from '@/platform';
import { PushMessagingService } from '@/user';
import { Diagnostics } from '../pay-control/diagnostics';

/** Reads one-time codes from push notices. Neither a notice nor its code is ever logged. */
@Injectable({ providedIn: 'root' })
export class OtpPushCodeService {
  private readonly phone = inject(Phone);
  private readonly pushMessaging = inject(PushMessagingService);
  private readonly diagnostics = new Diagnostics();
  private readonly stopped = new Subject<void>();

  /** The codes that arrive from now on; none in a browser. */
  getCode(): Observable<string> {
    if (this.phone.system === 'web') {
      return EMPTY;
    }
    this.diagnostics.note('Подписка на уведомления для ОТП');
    return this.pushMessaging.received.pipe(
      map(({ code }) => code),
      filter(Boolean),
      takeUntil(this.stopped),
    );
  }

  /** Ends every reading. */
  until(): void {
    this.diagnostics.note('отписка от уведомлений для ОТП');
    this.stopped.next();
  }

  /** The first four digits in a row. */
  parseMessage(text = ''): string {
    return /\d{4}/.exec(text)?.[0] ?? '';
  }
}
