import { Injectable, inject } from '@angular/core';
import {
  BehaviorSubject,
  EMPTY,
  Observable,
  Subject,
  distinctUntilChanged,
  filter,
  takeUntil,
  tap,
} from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { Phone } from '@/platform';
import { PushMessagingService } from '@/user';
import { Diagnostics } from '../pay-control/diagnostics';

/**
 * Reads one-time codes from push notices, and hands each to one form. Neither a notice nor its code is ever logged.
 */
@Injectable({ providedIn: 'root' })
export class OtpPushCodeService {
  private readonly phone = inject(Phone);
  private readonly diagnostics = new Diagnostics();
  private readonly stopped = new Subject<void>();
  /** The last code, until a form takes it; empty without one. */
  private readonly untaken = new BehaviorSubject('');

  constructor() {
    inject(PushMessagingService)
      .received.pipe(
        filter(({ code }) => !!code),
        // A notice that is tapped is told again.
        distinctUntilChanged((former, { id }) => !!id && former.id === id),
      )
      .subscribe(({ code }) => this.untaken.next(code!));
    inject(GlobalEventService)
      .onLeave()
      .subscribe(() => this.expectNew());
  }

  /**
   * To be called before the bank is asked for a code. That may be quicker than the answer on which its form opens, so it
   * waits for the form. What came earlier is for something else.
   */
  expectNew(): void {
    this.untaken.next('');
  }

  /** The code that waits, and those that arrive from now on; none in a browser. */
  getCode(): Observable<string> {
    if (this.phone.system === 'web') {
      return EMPTY;
    }
    this.diagnostics.note('Подписка на уведомления для ОТП');
    return this.untaken.pipe(
      filter((code) => !!code && code === this.untaken.value),
      tap(() => this.untaken.next('')),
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
