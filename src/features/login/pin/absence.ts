import { Injectable, inject } from '@angular/core';
import { Subject } from 'rxjs';
import { Phone } from '@/platform';

/** After so many ms away it may be somebody else who comes back. */
const longestAbsence = 30_000;

/** The time of day can be set by whoever holds the phone; the running time can't, but may stand still in its sleep. */
interface Moment {
  readonly timeOfDay: number;
  readonly runningTime: number;
}

/** How long the user was away. It compares clocks: a phone runs no timers while the app is away. */
@Injectable({ providedIn: 'root' })
export class Absence {
  /** The user is back; true when the app was left for long. */
  readonly onReturn = new Subject<boolean>();

  private leftAt?: Moment;

  constructor() {
    const { paused, resumed } = inject(Phone).application;
    paused.subscribe(() => (this.leftAt ??= { timeOfDay: Date.now(), runningTime: performance.now() }));
    resumed.subscribe(() => {
      const wasLong = !this.leftAt || isLongAgo(this.leftAt);
      this.leftAt = undefined;
      this.onReturn.next(wasLong);
    });
  }

  /** The app has been away for long. A phone that wakes it up may hand over answers before it tells of the return. */
  get isLong(): boolean {
    return this.leftAt !== undefined && isLongAgo(this.leftAt);
  }
}

/** A time that is still to come was a long time ago, too: somebody has changed the clock. */
function isLongAgo({ timeOfDay, runningTime }: Moment): boolean {
  const passed = Date.now() - timeOfDay;
  return passed >= longestAbsence || passed < 0 || performance.now() - runningTime >= longestAbsence;
}
