import { Injectable, inject } from '@angular/core';
import { BehaviorSubject, EMPTY, Observable, filter, skip, switchMap, take, takeUntil, timer } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { CabinetEntry } from '@/core/session';
import { Phone } from '@/platform';

/** Milliseconds after the user's return to the app, in which the lock may still come down. */
const resumeTime = 1000;

/** Tells what starts by itself, such as a push notice, when the user is there to see it. */
@Injectable({ providedIn: 'root' })
export class UserPresence {
  private readonly cabinetEntry = inject(CabinetEntry);
  private readonly events = inject(GlobalEventService);
  private readonly isInFront = new BehaviorSubject(true);

  /** The user is back in the cabinet after the app was in the background. */
  readonly onReturn: Observable<unknown> = this.isInFront.pipe(
    skip(1),
    switchMap((isInFront) => (isInFront ? this.whenPresent() : EMPTY)),
  );

  constructor() {
    const { paused, resumed } = inject(Phone).application;
    paused.subscribe(() => this.isInFront.next(false));
    resumed
      .pipe(switchMap(() => timer(resumeTime).pipe(takeUntil(paused))))
      .subscribe(() => this.isInFront.next(true));
  }

  /** Delivers once the app is in front and the cabinet unlocked, at once if they are. A logout ends the wait. */
  whenPresent(): Observable<unknown> {
    return this.isInFront.pipe(
      filter(Boolean),
      switchMap(() => this.cabinetEntry.onEnter),
      take(1),
      takeUntil(this.events.onUnauthorize()),
    );
  }
}
