import { Injectable, inject, signal } from '@angular/core';
import { GlobalEventService } from '@/core/events';
import { Stopwatch } from '@/core/utilities';
import { Credentials } from './credentials-store';
import { ErrorModel } from './error-model';

/** Milliseconds after which a refused login may be tried again: the fault may have been the bank's own. */
const restTime = 60_000;

/** Whether the bank has stopped accepting the user's login. Then every request fails until it accepts one again. */
@Injectable({ providedIn: 'root' })
export class LoginRefusal {
  /** What the user reads about it; empty while the bank accepts the login. */
  readonly reason = signal('');

  private refused?: { readonly credentials: string; readonly code?: number; readonly since: Stopwatch };

  constructor() {
    inject(GlobalEventService)
      .onUnauthorize()
      .subscribe(() => this.forget());
  }

  remember(credentials: Credentials, { ErrorText = '', ErrorCode }: ErrorModel): void {
    this.refused = { credentials: JSON.stringify(credentials), code: ErrorCode, since: new Stopwatch() };
    this.reason.set(ErrorText);
  }

  forget(): void {
    this.refused = undefined;
    this.reason.set('');
  }

  /** The refusal of these credentials, and whether they may be tried again; nothing for any others. */
  find(credentials: Credentials): { refusal: ErrorModel; isOld: boolean } | undefined {
    if (this.refused?.credentials !== JSON.stringify(credentials)) {
      return undefined;
    }
    const refusal = Object.assign(ErrorModel.create(this.reason(), this.refused.code), { StatusCode: 401 });
    return { refusal, isOld: this.refused.since.elapsed >= restTime };
  }
}
