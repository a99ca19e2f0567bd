import { Injectable, inject, signal } from '@angular/core';
import { GlobalEventService } from '@/core/events';

/** Whether the bank has stopped accepting the user's login. Then every request fails, and only a new login helps. */
@Injectable({ providedIn: 'root' })
export class LoginRefusal {
  /** What the user reads about it; empty while the bank accepts the login. */
  readonly reason = signal('');

  constructor() {
    inject(GlobalEventService)
      .onUnauthorize()
      .subscribe(() => this.reason.set(''));
  }
}
