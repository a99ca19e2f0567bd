import { Injectable, inject } from '@angular/core';
import { Observable, map, of, switchMap } from 'rxjs';
import { saltedHash } from '@/core/hashes';
import { ErrorModel, readData, requestService } from '@/core/http';
import { UserCredentialsService } from '@/core/session';
import { MobileSettings, UserSettings } from '@/core/settings';
import { Phone } from '@/platform';
import {
  ConfirmationAnswer,
  ConfirmationData,
  OtpSecurityModel,
  applyConfirmationAnswer,
  readConfirmation,
} from '@/signing/confirmation';
import { PinRegistration, PinRules } from './pin-registration';

/** Makes a PIN known to the bank for this phone. The PIN itself is never sent. */
@Injectable({ providedIn: 'root' })
export class UserCreatePinService {
  private readonly requestService = inject(requestService);
  private readonly userStorage = inject(UserCredentialsService);
  private readonly device = inject(Phone).device;

  createPinGetParams(): Observable<PinRules> {
    const { CreatePinGetParams } = UserSettings.Instance.EndPoints;
    const params = { device_id: this.device.id };
    return readData(this.requestService.getLocked<Partial<PinRules>>(CreatePinGetParams, { params })).pipe(
      map(({ length, hashAlgorithm = '', salt = '' }) => {
        const digits = parseInt(`${length}`, 10);
        if (!(digits > 0)) {
          throw ErrorModel.create('Банк не сообщил, каким должен быть код доступа. Повторите попытку позже.');
        }
        return { length: digits, hashAlgorithm, salt };
      }),
    );
  }

  /** Registers the PIN. With the `earlier` registration of this PIN, the bank sends a new code for it. */
  createPinRegister(pin: string, rules: PinRules, earlier?: PinRegistration): Observable<PinRegistration> {
    const params = {
      device_id: this.device.id,
      device_name: this.device.name,
      salted_pin: saltedHash(pin, rules.hashAlgorithm, rules.salt),
      ...(earlier && { resend: true, doc_id: earlier.docId, type: earlier.confirmation.Type }),
    };
    return readData(
      this.requestService.putLocked<{ docId: string; confirmData: ConfirmationData }>(
        UserSettings.Instance.EndPoints.CreatePinRegister,
        {},
        { params },
      ),
    ).pipe(
      map(({ docId, confirmData }) => ({ pin, rules, docId, confirmation: readConfirmation(confirmData) })),
    );
  }

  /** Sends the user's code and keeps the PIN if the bank accepts it. Delivers whether it did. */
  createPinConfirm({ pin, rules, docId, confirmation }: PinRegistration): Observable<boolean> {
    const body = {
      docId,
      deviceId: this.device.id,
      type: confirmation.Type,
      result: confirmation.Input,
      tokenId: confirmation instanceof OtpSecurityModel ? confirmation.SelectedToken?.Id : undefined,
    };
    return readData(
      this.requestService.putLocked<ConfirmationAnswer & { sysuser?: string }>(
        UserSettings.Instance.EndPoints.CreatePinConfirm,
        body,
      ),
    ).pipe(
      switchMap((answer) => {
        applyConfirmationAnswer(confirmation, answer);
        const kept = confirmation.Success ? this.keepPin(pin, rules, answer.sysuser) : of(undefined);
        return kept.pipe(map(() => confirmation.Success));
      }),
    );
  }

  /** The phones on which the user has set a PIN, as the bank sends them. */
  getDeviceList(): Observable<unknown> {
    return readData(this.requestService.getLocked(UserSettings.Instance.EndPoints.GetRegistredDeviceList));
  }

  private keepPin(pin: string, { length }: PinRules, systemName?: string): Observable<void> {
    return this.userStorage.update({
      pin,
      systemName,
      pinLength: length,
      pinCodeAttempsRemaining: MobileSettings.Instance.Mobile.PinCodeAttempsRemaining,
    });
  }
}
