import { Injectable, inject } from '@angular/core';
import { ErrorModel } from '@/core/http';
import { Phone, SecureStore } from '@/platform';
import { InsecureDeviceError, noScreenLockText } from './insecure-device-error';

/**
 * Keeps secrets in the phone's secure store. In a browser they live in memory, until the page is loaded anew.
 * Every failure is an `ErrorModel` with the phone's own words.
 */
@Injectable({ providedIn: 'root' })
export class SecureStorageService {
  private readonly phone = inject(Phone);
  private store?: Promise<SecureStore>;

  /** A stored text that is no JSON comes back as it is. */
  async get<T>(key: string): Promise<T | null> {
    const text = await this.use((store) => store.get(key));
    try {
      return JSON.parse(text ?? 'null') as T | null;
    } catch {
      return text as T;
    }
  }

  set(key: string, value: unknown): Promise<void> {
    return this.use((store) => store.set(key, JSON.stringify(value ?? null)));
  }

  remove(key: string): Promise<void> {
    return this.use((store) => store.remove(key));
  }

  keys(): Promise<string[]> {
    return this.use((store) => store.keys());
  }

  async has(key: string): Promise<boolean> {
    return (await this.keys()).includes(key);
  }

  clear(): Promise<void> {
    return this.use((store) => store.clear());
  }

  /** Proves by writing that secrets can be kept; fails with an `InsecureDeviceError` on a phone without a screen lock. */
  check(): Promise<void> {
    this.store = undefined;
    return this.set('isSecurityStorage', 'test');
  }

  private async use<T>(operation: (store: SecureStore) => Promise<T>): Promise<T> {
    try {
      return await operation(await this.open());
    } catch (failure) {
      throw getError(failure instanceof Error ? failure.message : String(failure));
    }
  }

  /** Callers share one attempt; after a failure the next one tries again, for the user may have set a screen lock. */
  private open(): Promise<SecureStore> {
    this.store ??= this.phone.secureStorage.open('secure_store').catch((error: unknown) => {
      this.store = undefined;
      throw error;
    });
    return this.store;
  }
}

function getError(message: string): ErrorModel {
  return message === noScreenLockText || message.includes('Failure in SecureStorage')
    ? new InsecureDeviceError(message)
    : ErrorModel.create(message);
}
