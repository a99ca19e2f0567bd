import type { PreferencesPlugin } from '@capacitor/preferences';
import type { NativeBiometricPlugin } from '@capgo/capacitor-native-biometric';
import type { SecureStoragePluginPlugin } from 'capacitor-secure-storage-plugin';
import type { Foreground } from './foreground';
import { NativeError, NativeHalf, System } from './native-side';
import type { PhoneControls } from './phone-controls';
import { Shelf } from './shelf';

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

  const SecureStoragePlugin: NativeHalf<SecureStoragePluginPlugin> = {
    keys: () => ({ value: secrets.names }),
    get: ({ key }) => {
      const value = secrets.get(key);
      if (value === undefined) {
        throw new NativeError('Item with given key does not exist');
      }
      return { value };
    },
    set: ({ key, value }) => {
      secrets.set(key, value);
      return { value: true };
    },
    remove: ({ key }) => {
      secrets.remove(key);
      return { value: true };
    },
  };

  const Preferences: NativeHalf<PreferencesPlugin> = {
    get: ({ key }) => ({ value: preferences.get(key) ?? null }),
    set: ({ key, value }) => preferences.set(key, value),
    remove: ({ key }) => preferences.remove(key),
  };

  return { NativeBiometric, SecureStoragePlugin, Preferences };
}
