/*
 * Builds three plug-in halves: the biometric check, the store for secrets and the plain
 * preferences. What they answer depends on the settings in `phone`, read at each call, so a change
 * there counts from the next call on. Secrets and preferences lie in separate shelves.
 */
import type {
  AuthenticateOptions,
  BiometryErrorType,
  CheckBiometryResult,
} from '@aparajita/capacitor-biometric-auth';
import type { PreferencesPlugin } from '@capacitor/preferences';
import type { Foreground } from './foreground';
import { NativeError, NativeHalf, System } from './native-side';
import type { PhoneControls, Secret } from './phone-controls';
import { Shelf } from './shelf';

interface Entry {
  prefixedKey: string;
}

/** As the plug-in numbers them. */
const biometryTypes = {
  android: { finger: 3, face: 4, 'weak face': 4 },
  ios: { finger: 1, face: 2, 'weak face': 2 },
};
const strong = 1;

/** What the simulated phone remembers for the app, and how it knows its owner. */
export function secretPlugins(system: System, foreground: Foreground, phone: PhoneControls) {
  const secrets = new Shelf<Secret>('secret');
  const preferences = new Shelf<string>('preference');

  /** What this and the next plug-in's own scripts call. */
  const BiometricAuthNative = {
    checkBiometry: (): Partial<CheckBiometryResult> => {
      const kind = phone.biometrics;
      // A weak face is available but not strong, so `isAvailable` and `strongBiometryIsAvailable`
      // differ for it alone.
      const isStrong = !!kind && kind !== 'weak face';
      return {
        isAvailable: !!kind,
        strongBiometryIsAvailable: isStrong,
        biometryTypes: [biometryTypes[system][kind ?? 'finger']],
        deviceIsSecure: phone.screenLock,
        code: (kind ? '' : 'biometryNotEnrolled') as BiometryErrorType,
        strongCode: (isStrong ? '' : 'biometryNotEnrolled') as BiometryErrorType,
      };
    },
    internalAuthenticate: ({ androidBiometryStrength }: AuthenticateOptions) =>
      foreground.ask(async () => {
        // Stays pending until `phone.answerBiometrics` replies; meanwhile `foreground.ask` keeps
        // the question over the app.
        const proof = await phone.finger.ask();
        // False always fails. "weak face" fails only if the app demands strength 1, and passes
        // otherwise.
        if (!proof || (proof === 'weak face' && androidBiometryStrength === strong)) {
          throw new NativeError('Cancel button was pressed', 'userCancel');
        }
      }),
  };

  const SecureStorage = {
    internalGetPrefixedKeys: ({ prefix }: { prefix: string }) => ({
      keys: secrets.names.filter((name) => name.startsWith(prefix)),
    }),
    // A missing entry gives null and no failure.
    internalGetItem: ({ prefixedKey }: Entry) => ({ data: secrets.get(prefixedKey)?.data ?? null }),
    internalSetItem: ({ prefixedKey, data, access }: Entry & Secret) => {
      // Thrown before the write, so an earlier value under this key survives the failure.
      if (!phone.keepsSecrets) {
        throw new NativeError('An OS error occurred (KeyStoreException)', 'osError');
      }
      secrets.set(prefixedKey, { data, access });
    },
    internalRemoveItem: ({ prefixedKey }: Entry) => {
      // Has to be looked up before the removal, after which the name would be gone and the answer
      // false.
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

  return { BiometricAuthNative, SecureStorage, Preferences };
}
