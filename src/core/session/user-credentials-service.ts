import { Injectable, inject } from '@angular/core';
import { Observable, defer, from } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { CredentialsStore } from '@/core/http';
import { SecureStorageService } from './secure-storage-service';
import { UserCredentials } from './user-credentials';

const USER_CREDENTIALS_STORE_KEY = 'USER_CREDENTIALS_STORE_KEY';

/** The one record of the user's credentials. Writing starts with the call, one write after the other. */
@Injectable({ providedIn: 'root' })
export class UserCredentialsService extends CredentialsStore {
  /** A record with a PIN was written in this run: a bank that doesn't know this phone ends the session. */
  isCheckDeviceNotRegistered = false;

  private readonly storage = inject(SecureStorageService);
  private lastAccess: Promise<unknown> = Promise.resolve();

  constructor() {
    super();
    inject(GlobalEventService)
      .onUnauthorize()
      .subscribe(() => this.clear());
  }

  get(): Observable<UserCredentials | null> {
    return defer(() => this.inTurn(() => this.read()));
  }

  /** Replaces the whole record. */
  set(credentials: UserCredentials): Observable<void> {
    return this.inTurn(() => this.write(credentials));
  }

  /** Changes the given fields and keeps the others; a field given as undefined is forgotten. */
  update(changes: Partial<UserCredentials>): Observable<void> {
    return this.inTurn(async () => this.write({ ...(await this.read()), ...changes }));
  }

  /** Forgets everything in the secure store. */
  clear(): Observable<void> {
    this.isCheckDeviceNotRegistered = false;
    return this.inTurn(() => this.storage.clear());
  }

  /** A login that wasn't finished with a PIN lets nobody in at the next start, so its password isn't kept. */
  forgetWithoutPin(): Observable<void> {
    return this.inTurn(async () => {
      const record = await this.read();
      if (record && !record.pin) {
        await this.storage.clear();
      }
    });
  }

  private read(): Promise<UserCredentials | null> {
    return this.storage.get<UserCredentials>(USER_CREDENTIALS_STORE_KEY);
  }

  private async write(credentials: UserCredentials): Promise<void> {
    this.isCheckDeviceNotRegistered ||= !!credentials.pin;
    await this.storage.set(USER_CREDENTIALS_STORE_KEY, credentials);
  }

  private inTurn<T>(access: () => Promise<T>): Observable<T> {
    const result = this.lastAccess.then(access);
    this.lastAccess = result.catch(() => undefined);
    return from(result);
  }
}
