import { Injectable, inject } from '@angular/core';
import { ModalService } from '@/ui/dialogs';
import { CryptoLoginComponent } from './crypto-login';
import { CryptoService } from './crypto-service';
import { CryptoProviderNotLoggedInError, DeviceAddress } from './device-errors';

/** Asks the user for a token's PIN when the token wants it. */
@Injectable({ providedIn: 'root' })
export class CryptoKeyManagerService {
  private readonly modalService = inject(ModalService);
  private readonly cryptoService = inject(CryptoService);

  /** Runs the work, and once more after the PIN if the device is locked. Nothing when the user gives no PIN. */
  async catchTokenPinError<T>(work: () => Promise<T>): Promise<T | undefined> {
    try {
      return await work();
    } catch (error) {
      if (!(error instanceof CryptoProviderNotLoggedInError)) {
        throw error;
      }
      return (await this.openPinLayer(error)) ? work() : undefined;
    }
  }

  /** Whether the device is unlocked now; false when the user gave up. Fails for a wrong PIN. */
  async openPinLayer({ DeviceId, Type }: DeviceAddress): Promise<boolean> {
    const Pin = await this.modalService.open(CryptoLoginComponent, {}, { place: 'confirm' });
    if (Pin) {
      await this.cryptoService.loginCryptoProvider({ DeviceId, Type, Pin });
    }
    return !!Pin;
  }
}
