import { Injectable, inject, signal } from '@angular/core';
import { isEqual } from 'date-fns';
import { filter } from 'rxjs';
import { DateUtils } from '@/core/utilities';
import { SessionLock } from './session-lock';

/**
 * The day for which the cabinet shows its data. The app stays open for weeks, so what counts from today reads it here
 * and follows it. It changes together with the data: at the login, and when `CatchUp` reads everything anew.
 */
@Injectable({ providedIn: 'root' })
export class Calendar {
  private readonly day = signal(DateUtils.noonOfToday(), { equal: isEqual });
  readonly today = this.day.asReadonly();

  constructor() {
    inject(SessionLock)
      .onUnlock.pipe(filter((kind) => kind !== 'return'))
      .subscribe(() => this.turnPage());
  }

  /** Another day has begun, or the same one in another time zone, where the days that were read are other moments. */
  get isOver(): boolean {
    return !isEqual(this.day(), DateUtils.noonOfToday());
  }

  turnPage(): void {
    this.day.set(DateUtils.noonOfToday());
  }

  /** What `count` reckons from today. In a computed value or an effect it is reckoned anew each day. */
  fromToday<T>(count: () => T): T {
    this.today();
    return count();
  }
}
