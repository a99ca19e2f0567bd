import { Injectable, inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { Observable, filter, map, startWith, switchMap, take } from 'rxjs';
import { SessionLock, UnlockKind } from './session-lock';

/** Tells what waits for the user until the login, with its questions, is over. */
@Injectable({ providedIn: 'root' })
export class CabinetEntry {
  private readonly router = inject(Router);
  private readonly sessionLock = inject(SessionLock);

  /** How the user proved who they are: each time, once the cabinet is open; also now, if it is. */
  readonly onEnter: Observable<UnlockKind> = this.sessionLock.onUnlock.pipe(
    switchMap((kind) =>
      this.router.events.pipe(
        filter((event) => event instanceof NavigationEnd),
        startWith(undefined),
        filter(() => this.router.url.startsWith('/cabinet') && this.sessionLock.isUnlocked()),
        take(1),
        map(() => kind),
      ),
    ),
  );
}
