import { Injectable, computed, inject, signal } from '@angular/core';
import { ReplaySubject } from 'rxjs';
import { GlobalEventService } from '@/core/events';

/** How the user proved who they are; "return" is the PIN or a finger over a cabinet that was open already. */
export type UnlockKind = 'login' | 'newPin' | 'pin' | 'biometrics' | 'return';

/** Whether the user proved in this run who they are. The cabinet opens for nobody else, whatever the address. */
@Injectable({ providedIn: 'root' })
export class SessionLock {
  /** Every proof as it is accepted, and the last one to those who come later. */
  readonly onUnlock = new ReplaySubject<UnlockKind>(1);
  readonly isUnlocked = computed(() => this.unlocked());

  private readonly unlocked = signal(false);

  constructor() {
    const events = inject(GlobalEventService);
    events.onUnauthorize().subscribe(() => this.lock());
    events.onEndSession().subscribe(() => this.lock());
  }

  unlock(kind: UnlockKind): void {
    this.unlocked.set(true);
    this.onUnlock.next(kind);
  }

  lock(): void {
    this.unlocked.set(false);
  }
}
