import { Injectable, inject, signal } from '@angular/core';
import { GlobalEventService } from '@/core/events';
import { Credentials } from './credentials-store';
import { ErrorModel } from './error-model';

/** Whether the bank has stopped accepting the user's login. Then every request fails until it accepts one again. */
@Injectable({ providedIn: 'root' })
export class LoginRefusal {
  /** What the user reads about it; empty while the bank accepts the login. */
  readonly reason = signal('');

  private refused?: { readonly credentials: string; readonly code?: number };

  constructor() {
    inject(GlobalEventService)
      .onUnauthorize()
      .subscribe(() => this.forget());
  }

  remember(credentials: Credentials, { ErrorText = '', ErrorCode }: ErrorModel): void {
    this.refused = { credentials: JSON.stringify(credentials), code: ErrorCode };
    this.reason.set(ErrorText);
  }

  forget(): void {
    this.refused = undefined;
    this.reason.set('');
  }

  /** Fails for credentials that were refused: the bank locks out whoever goes on trying an old password. */
  check(credentials: Credentials): void {
    if (this.refused?.credentials === JSON.stringify(credentials)) {
      throw Object.assign(ErrorModel.create(this.reason(), this.refused.code), { StatusCode: 401 });
    }
  }
}
