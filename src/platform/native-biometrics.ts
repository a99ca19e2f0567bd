import {
  AndroidBiometryStrength,
  BiometricAuth,
  BiometryErrorType,
  BiometryType,
} from '@aparajita/capacitor-biometric-auth';
import { Capacitor } from '@capacitor/core';
import { BiometricsError } from './biometrics-error';
import type { Biometrics } from './phone-parts';

const kinds: Partial<Record<BiometryType, 'finger' | 'face'>> = {
  [BiometryType.touchId]: 'finger',
  [BiometryType.fingerprintAuthentication]: 'finger',
  [BiometryType.faceId]: 'face',
  [BiometryType.faceAuthentication]: 'face',
};

/** Any other failure means that the user closed the dialog, or the phone did. */
const failures: Partial<Record<BiometryErrorType, BiometricsError['code']>> = {
  [BiometryErrorType.biometryNotEnrolled]: 'BIOMETRIC_NOT_ENROLLED',
  [BiometryErrorType.biometryLockout]: 'BIOMETRIC_LOCKED_OUT',
  [BiometryErrorType.biometryNotAvailable]: 'BIOMETRIC_UNAVAILABLE',
  [BiometryErrorType.passcodeNotSet]: 'BIOMETRIC_UNAVAILABLE',
};

/** What Android calls a weak check, mostly that of a face, may be passed with a photo: it doesn't count. */
export const nativeBiometrics: Biometrics = {
  available: async () => {
    const { strongBiometryIsAvailable, biometryTypes, strongCode } = await BiometricAuth.checkBiometry();
    if (!strongBiometryIsAvailable) {
      throw toBiometricsError(strongCode);
    }
    // Android names all that the phone has sensors for, and not what the user has set up.
    return (biometryTypes.length === 1 && kinds[biometryTypes[0]]) || 'biometric';
  },
  confirm: (texts) =>
    BiometricAuth.authenticate({
      androidTitle: texts.title,
      androidSubtitle: texts.subtitle,
      reason: Capacitor.getPlatform() === 'android' ? texts.description : texts.localizedReason,
      iosFallbackTitle: texts.localizedFallbackTitle,
      cancelTitle: texts.cancelButtonTitle,
      androidBiometryStrength: AndroidBiometryStrength.strong,
    }).catch(({ code }: { code: BiometryErrorType }) => {
      throw toBiometricsError(code);
    }),
};

export async function hasScreenLock(): Promise<boolean> {
  return (await BiometricAuth.checkBiometry()).deviceIsSecure;
}

function toBiometricsError(code = BiometryErrorType.none): BiometricsError {
  return new BiometricsError(failures[code] ?? 'BIOMETRIC_DISMISSED');
}
