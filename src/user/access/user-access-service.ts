import { Injectable, inject } from '@angular/core';
import { Observable, map, tap } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { UserCredentials, UserCredentialsService } from '@/core/session';
import { MobileSettings } from '@/core/settings';
import { WebStorage } from '@/core/storage';
import { BaseUserService } from '../session/base-user-service';

const pinCodeTimeoutKey = 'application.pin_code_timeout';

/** What this phone knows about its user's access, for code that doesn't go through the login pages. */
@Injectable({ providedIn: 'root' })
export class UserAccessService {
  private readonly userService = inject(BaseUserService);
  private readonly credentials = inject(UserCredentialsService);
  private readonly events = inject(GlobalEventService);
  private readonly storage = new WebStorage();

  /** Only kept: the app's own lock doesn't follow it. */
  get PinCodeTimeout(): number {
    return this.storage.getValue<number>(pinCodeTimeoutKey) ?? 1;
  }

  set PinCodeTimeout(timeout: number) {
    this.storage.setValue(pinCodeTimeoutKey, timeout);
  }

  /** Proves and stores the credentials, and then announces the user. The cabinet stays locked. */
  login(credentials: UserCredentials): Observable<boolean> {
    return this.userService.authenticate(credentials).pipe(tap(() => this.events.authorizationEvent()));
  }

  isAuth(): Observable<boolean> {
    return this.ask((record) => !!record);
  }

  isInRole(role: string): Observable<boolean> {
    return this.isInRoles([role]);
  }

  /** Whether the user has at least one of these roles. */
  isInRoles(roles: readonly string[]): Observable<boolean> {
    return this.ask((record) => roles.some((role) => record?.roles?.includes(role)));
  }

  pinCodeExist(): Observable<boolean> {
    return this.ask((record) => !!record?.pin);
  }

  getPinCodeAttempsRemaining(): Observable<number> {
    return this.ask(
      (record) => record?.pinCodeAttempsRemaining ?? MobileSettings.Instance.Mobile.PinCodeAttempsRemaining,
    );
  }

  /** Forgets all secrets, without a logout. */
  clearStore(): void {
    this.credentials.clear();
  }

  private ask<T>(read: (record: UserCredentials | null) => T): Observable<T> {
    return this.credentials.get().pipe(map(read));
  }
}
