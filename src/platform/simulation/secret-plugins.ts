import type { PreferencesPlugin } from '@capacitor/preferences';
import type { NativeBiometricPlugin } from '@capgo/capacitor-native-biometric';
import type { Foreground } from './foreground';
import { NativeError, NativeHalf, System } from './native-side';
import type { PhoneControls } from './phone-controls';
import { Shelf } from './shelf';

interface Entry {
  prefixedKey: string;
}

/** As the plug-in numbers them. */
const biometryTypes = { android: { finger: 3, face: 4 }, ios: { finger: 1, face: 2 } };
const [notEnrolled, canceledByUser] = [3, 16];

/** What the simulated phone remembers for the app, and how it knows its owner. */
export function secretPlugins(system: System, foreground: Foreground, phone: PhoneControls) {
  const secrets = new Shelf<string>('secret');
  const preferences = new Shelf<string>('preference');

  const NativeBiometric: NativeHalf<NativeBiometricPlugin> = {
    isAvailable: () => {
      const kind = phone.biometrics;
      return {
        isAvailable: !!kind,
        deviceIsSecure: phone.screenLock,
        strongBiometryIsAvailable: !!kind,
        authenticationStrength: kind ? 1 : 0,
        biometryType: kind ? biometryTypes[system][kind] : 0,
        errorCode: kind ? undefined : notEnrolled,
      };
    },
    verifyIdentity: () =>
      foreground.ask(async () => {
        if (!(await phone.finger.ask())) {
          throw new NativeError('Canceled by the user', `${canceledByUser}`);
        }
      }),
  };

  /** Its own script calls these, and does the rest. */
  const SecureStorage = {
    internalGetPrefixedKeys: ({ prefix }: { prefix: string }) => ({
      keys: secrets.names.filter((name) => name.startsWith(prefix)),
    }),
    internalGetItem: ({ prefixedKey }: Entry) => ({ data: secrets.get(prefixedKey) ?? null }),
    internalSetItem: ({ prefixedKey, data }: Entry & { data: string }) => {
      if (!phone.keepsSecrets) {
        throw new NativeError('An OS error occurred (KeyStoreException)', 'osError');
      }
      secrets.set(prefixedKey, data);
    },
    internalRemoveItem: ({ prefixedKey }: Entry) => {
      const success = secrets.names.includes(prefixedKey);
      secrets.remove(prefixedKey);
      return { success };
    },
  };

  const Preferences: NativeHalf<PreferencesPlugin> = {
    get: ({ key }) => ({ value: preferences.get(key) ?? null }),
    set: ({ key, value }) => preferences.set(key, value),
    remove: ({ key }) => preferences.remove(key),
  };

  return { NativeBiometric, SecureStorage, Preferences };
}
