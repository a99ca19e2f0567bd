import { Injectable, inject } from '@angular/core';
import { Observable, Subject, catchError, firstValueFrom, from, map, of, race } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { SecureStorageService, UserCredentialsService } from '@/core/session';
import { MobileSettings } from '@/core/settings';
import { BiometricsError, Phone, isNotEnrolled } from '@/platform';
import { BaseUserService } from './base-user-service';

export interface PinCheckResult {
  readonly Success: boolean;
  /** At 0 the user must log in with the password again. */
  readonly AttemptsRemaining: number;
}

/** Whether the credentials on this phone let the user in, and the checks of PIN, finger and face. */
@Injectable({ providedIn: 'root' })
export class SecurityService {
  private readonly phone = inject(Phone);
  private readonly credentials = inject(UserCredentialsService);
  private readonly secureStorage = inject(SecureStorageService);
  private readonly userService = inject(BaseUserService);
  private readonly biometricsEnded = new Subject<void>();
  private biometricCheck?: Promise<boolean>;

  /**
   * Whether somebody is logged in and, on a phone, has a PIN.
   * Fails with an `InsecureDeviceError` on a phone without a screen lock. A finger that is still awaited no longer counts.
   */
  checkAuthorized(): Observable<boolean> {
    this.biometricsEnded.next();
    return from(this.isAuthorized());
  }

  /** Compares the PIN with the stored one. An attempt is counted before its outcome is known to anybody. */
  checkPinCode(pin: string): Observable<PinCheckResult> {
    return from(this.comparePin(pin));
  }

  /** What the phone can check instead of the PIN; fails with a `BiometricsError` when that is nothing. */
  checkFingerPrintAvailable(): Observable<'finger' | 'face' | 'biometric'> {
    return from(this.availableBiometrics());
  }

  /**
   * Asks for the finger or the face: false when it was refused, a `BiometricsError` when the phone can't ask.
   * Whoever asks while the phone's dialog is open gets the same answer.
   */
  checkFingerPrint(): Observable<boolean> {
    this.biometricCheck ??= firstValueFrom(
      race(this.confirmBiometrics(), this.biometricsEnded.pipe(map(() => false))),
    ).finally(() => (this.biometricCheck = undefined));
    return from(this.biometricCheck);
  }

  /** Asks once, when the user opts in; never fails. With `openSettings` a phone that knows no finger offers to learn one. */
  checkFinger(openSettings = false): Observable<boolean> {
    return from(this.confirmBiometrics()).pipe(
      catchError((error: unknown) => {
        if (openSettings && isNotEnrolled(error)) {
          this.phone.application.openSecuritySettings();
        }
        return of(false);
      }),
    );
  }

  private async isAuthorized(): Promise<boolean> {
    await this.secureStorage.check();
    const record = await firstValueFrom(this.credentials.get());
    return !!record?.login && (this.phone.system === 'web' || !!record.pin || this.userService.IsDemoMode);
  }

  private async comparePin(pin: string): Promise<PinCheckResult> {
    const limit = MobileSettings.Instance.Mobile.PinCodeAttempsRemaining;
    const record = await firstValueFrom(this.credentials.get());
    if (!record?.pin) {
      throw ErrorModel.create('Код доступа не найден на этом телефоне. Войдите с логином и паролем.');
    }
    const attempts = record.pinCodeAttempsRemaining ?? limit;
    if (attempts <= 0) {
      return { Success: false, AttemptsRemaining: 0 };
    }
    const Success = record.pin === pin;
    const AttemptsRemaining = Success ? limit : attempts - 1;
    await firstValueFrom(this.credentials.update({ pinCodeAttempsRemaining: AttemptsRemaining }));
    return { Success, AttemptsRemaining };
  }

  private async availableBiometrics(): Promise<'finger' | 'face' | 'biometric'> {
    const { FaceIdEnabled, TouchIdEnabled } = MobileSettings.Instance.Mobile;
    const kind = await this.phone.biometrics.available();
    if (!(kind === 'face' ? FaceIdEnabled : TouchIdEnabled)) {
      throw new BiometricsError('BIOMETRIC_UNAVAILABLE');
    }
    return kind;
  }

  private async confirmBiometrics(): Promise<boolean> {
    await this.availableBiometrics();
    return this.phone.biometrics.confirm(MobileSettings.Instance.Mobile.FingerprintConfig).then(
      () => true,
      () => false,
    );
  }
}
