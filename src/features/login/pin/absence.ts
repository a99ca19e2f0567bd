import { Injectable, inject } from '@angular/core';
import { Subject } from 'rxjs';
import { Stopwatch } from '@/core/utilities';
import { Phone } from '@/platform';

/** After so many ms away it may be somebody else who comes back. */
const longestAbsence = 30_000;

/** How long the user was away. */
@Injectable({ providedIn: 'root' })
export class Absence {
  /** The user is back; true when the app was left for long. */
  readonly onReturn = new Subject<boolean>();

  private leftAt?: Stopwatch;

  constructor() {
    const { paused, resumed } = inject(Phone).application;
    paused.subscribe(() => (this.leftAt ??= new Stopwatch()));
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
function isLongAgo({ elapsed, wasSetBack }: Stopwatch): boolean {
  return elapsed >= longestAbsence || wasSetBack;
}
