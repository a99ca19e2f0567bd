import { Injectable, inject } from '@angular/core';
import { Phone, SecureStore } from '@/platform';
import { InsecureDeviceError } from './insecure-device-error';

/** Keeps secrets in the phone's secure store. In a browser they live in memory, until the page is loaded anew. */
@Injectable({ providedIn: 'root' })
export class SecureStorageService {
  private readonly phone = inject(Phone);
  private store?: Promise<SecureStore>;

  async get<T>(key: string): Promise<T | null> {
    const text = await (await this.open()).get(key);
    return text === null ? null : (JSON.parse(text) as T);
  }

  async set(key: string, value: unknown): Promise<void> {
    await (await this.open()).set(key, JSON.stringify(value));
  }

  async clear(): Promise<void> {
    await (await this.open()).clear();
  }

  /** Proves by writing that secrets can be kept; fails with an `InsecureDeviceError` on a phone without a screen lock. */
  async check(): Promise<void> {
    this.store = undefined;
    await this.set('isSecurityStorage', 'test');
  }

  /** Callers share one attempt; after a failure the next one tries again, for the user may have set a screen lock. */
  private open(): Promise<SecureStore> {
    this.store ??= this.phone.secureStorage.open('secure_store').catch((error: unknown) => {
      this.store = undefined;
      throw error instanceof Error && error.message === 'Device is not secure'
        ? new InsecureDeviceError(error.message)
        : error;
    });
    return this.store;
  }
}
