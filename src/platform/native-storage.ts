import { KeychainAccess, SecureStorage as Keychain } from '@aparajita/capacitor-secure-storage';
import { Preferences as PreferencesPlugin } from '@capacitor/preferences';
import { forgetFormerInstall } from './former-install';
import { hasScreenLock } from './native-biometrics';
import type { Preferences, SecureStorage, SecureStore } from './phone-parts';

export const nativePreferences: Preferences = {
  get: async (key) => (await PreferencesPlugin.get({ key })).value,
  set: (key, value) => PreferencesPlugin.set({ key, value }),
  remove: (key) => PreferencesPlugin.remove({ key }),
};

export const nativeSecureStorage: SecureStorage = {
  open: async (name) => {
    if (!(await hasScreenLock())) {
      throw new Error('Device is not secure');
    }
    // In no backup: another phone must not open with this one's PIN.
    await Keychain.setDefaultKeychainAccess(KeychainAccess.afterFirstUnlockThisDeviceOnly);
    const store = new NativeStore(`${name}.`);
    await forgetFormerInstall(name, store, nativePreferences);
    return store;
  },
};

/** Entries of the phone's keychain whose names begin alike. */
class NativeStore implements SecureStore {
  constructor(private readonly prefix: string) {}

  async keys(): Promise<string[]> {
    const keys = await tellFailure(Keychain.keys());
    return keys.filter((key) => key.startsWith(this.prefix)).map((key) => key.slice(this.prefix.length));
  }

  get(key: string): Promise<string | null> {
    return tellFailure(Keychain.getItem(this.prefix + key));
  }

  set(key: string, value: string): Promise<void> {
    return tellFailure(Keychain.setItem(this.prefix + key, value));
  }

  remove(key: string): Promise<void> {
    return tellFailure(Keychain.removeItem(this.prefix + key));
  }

  async clear(): Promise<void> {
    await Promise.all((await this.keys()).map((key) => this.remove(key)));
  }
}

/** The user reads why the keychain failed: its own words are English, and name a class or a number. */
function tellFailure<T>(access: Promise<T>): Promise<T> {
  return access.catch((cause: unknown) => {
    throw new Error(
      'Защищённое хранилище телефона не отвечает. Перезапустите телефон и попробуйте ещё раз.',
      { cause },
    );
  });
}
