import { Injectable, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Subject } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { WebStorage } from '@/core/storage';

const storageKey = '_userSettings';

/** The one setting that doesn't outlast a logout. */
export const PAYMENT_REGION_KEY = 'PAYMENT_REGION_KEY';

/** Small choices of the user that stay on this phone and are no secret. */
@Injectable({ providedIn: 'root' })
export class UserSettingsStore {
  /** A setting was written. */
  readonly EventUpdateUserSetting = new Subject<void>();

  private readonly storage = new WebStorage();

  constructor() {
    inject(GlobalEventService)
      .onUnauthorize()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.updateUserSetting(PAYMENT_REGION_KEY, null));
  }

  getCurrentSettings(): Readonly<Record<string, unknown>> {
    return this.storage.getValue<Record<string, unknown>>(storageKey) ?? {};
  }

  /** Gives the fallback also for 0, false and "". */
  getUserSetting<T>(name: string, fallback: T): T {
    return (this.getCurrentSettings()[name] as T) || fallback;
  }

  updateUserSetting(name: string, value: unknown): void {
    this.storage.setValue(storageKey, { ...this.getCurrentSettings(), [name]: value });
    this.EventUpdateUserSetting.next();
  }

  reset(): void {
    this.storage.reset(storageKey);
  }
}
