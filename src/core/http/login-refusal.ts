import { Injectable, inject, signal } from '@angular/core';
import { GlobalEventService } from '@/core/events';
import { Stopwatch, signsOfUser } from '@/core/utilities';
import { Credentials } from './credentials-store';
import { ErrorModel } from './error-model';

/** Milliseconds after which the user may try a refused login again: the fault may have been the bank's own. */
const restTime = 60_000;

interface RefusedLogin {
  readonly credentials: string;
  readonly code?: number;
  readonly since: Stopwatch;
  mayBeTried: boolean;
}

/** Whether the bank has stopped accepting the user's login. Then every request fails until it accepts one again. */
@Injectable({ providedIn: 'root' })
export class LoginRefusal {
  /** What the user reads about it; empty while the bank accepts the login. */
  readonly reason = signal('');

  private refused?: RefusedLogin;

  constructor() {
    inject(GlobalEventService)
      .onUnauthorize()
      .subscribe(() => this.forget());
    // What a page asks again and again by itself would try an old password until the bank locks the user out.
    signsOfUser().subscribe(() => {
      if (this.refused && this.refused.since.elapsed >= restTime) {
        this.refused.mayBeTried = true;
      }
    });
  }

  remember(credentials: Credentials, { ErrorText = '', ErrorCode }: ErrorModel): void {
    this.refused = {
      credentials: JSON.stringify(credentials),
      code: ErrorCode,
      since: new Stopwatch(),
      mayBeTried: false,
    };
    this.reason.set(ErrorText);
  }

  forget(): void {
    this.refused = undefined;
    this.reason.set('');
  }

  /** The refusal of these credentials, and whether they may be tried again; nothing for any others. */
  find(credentials: Credentials): { refusal: ErrorModel; mayBeTried: boolean } | undefined {
    if (this.refused?.credentials !== JSON.stringify(credentials)) {
      return undefined;
    }
    const refusal = Object.assign(ErrorModel.create(this.reason(), this.refused.code), { StatusCode: 401 });
    return { refusal, mayBeTried: this.refused.mayBeTried };
  }
}
