import { Injectable, inject, signal } from '@angular/core';
import { isSameDay } from 'date-fns';
import { filter } from 'rxjs';
import { SessionLock } from './session-lock';

/**
 * The day for which the cabinet shows its data. The app stays open for weeks, so what counts from today reads it here
 * and follows it. It changes together with the data: at the login, and when `CatchUp` reads everything anew.
 */
@Injectable({ providedIn: 'root' })
export class Calendar {
  private readonly day = signal(new Date(), { equal: isSameDay });
  readonly today = this.day.asReadonly();

  constructor() {
    inject(SessionLock)
      .onUnlock.pipe(filter((kind) => kind !== 'return'))
      .subscribe(() => this.turnPage());
  }

  /** Another day has begun. */
  get isOver(): boolean {
    return !isSameDay(this.day(), new Date());
  }

  turnPage(): void {
    this.day.set(new Date());
  }

  /** What `count` reckons from today. In a computed value or an effect it is reckoned anew each day. */
  fromToday<T>(count: () => T): T {
    this.today();
    return count();
  }
}
