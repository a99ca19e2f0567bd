import { DestroyRef, Injectable, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import {
  BehaviorSubject,
  EMPTY,
  Observable,
  filter,
  fromEvent,
  merge,
  skip,
  switchMap,
  take,
  takeUntil,
  timer,
} from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { Phone } from '@/platform';
import { CabinetEntry } from './cabinet-entry';

/** Milliseconds after the user's return to the app, in which the lock may still come down. */
const resumeTime = 1000;

/** Milliseconds that a message needs to come up and be noticed. */
const readingTime = 500;

/**
 * Tells when the user is there to see what starts or ends by itself, such as a push notice or a payment. A phone may end
 * an app, and a browser a page, that nobody looks at.
 */
@Injectable({ providedIn: 'root' })
export class UserPresence {
  private readonly cabinetEntry = inject(CabinetEntry);
  private readonly events = inject(GlobalEventService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly inFront = new BehaviorSubject(true);

  /** Whether the app is in front, locked or not. */
  readonly isInFront: Observable<boolean> = this.inFront;

  /** The user is back in the cabinet after the app was in the background. */
  readonly onReturn: Observable<unknown> = this.inFront.pipe(
    skip(1),
    switchMap((isInFront) => (isInFront ? this.whenPresent() : EMPTY)),
  );

  constructor() {
    const { paused, resumed } = inject(Phone).application;
    const turns = fromEvent(document, 'visibilitychange').pipe(takeUntilDestroyed());
    const left = merge(paused, turns.pipe(filter(() => document.hidden)));
    const returned = merge(resumed, turns.pipe(filter(() => !document.hidden)));
    left.subscribe(() => this.inFront.next(false));
    returned
      .pipe(switchMap(() => timer(resumeTime).pipe(takeUntil(left))))
      .subscribe(() => this.inFront.next(true));
  }

  /** Delivers once the app is in front and the cabinet unlocked, at once if they are. A logout ends the wait. */
  whenPresent(): Observable<unknown> {
    return this.inFront.pipe(
      filter(Boolean),
      switchMap(() => this.cabinetEntry.onEnter),
      take(1),
      takeUntil(this.events.onUnauthorize()),
    );
  }

  /** Delivers once the user has read what they are told now. Who is just leaving reads it when they are back. */
  whenRead(): Observable<unknown> {
    return timer(readingTime).pipe(
      switchMap(() => this.whenPresent()),
      takeUntil(this.events.onUnauthorize()),
      takeUntilDestroyed(this.destroyRef),
    );
  }
}
