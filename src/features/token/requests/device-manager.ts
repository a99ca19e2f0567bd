import { Injectable, inject } from '@angular/core';
import { CryptoDevice } from '@/platform';
import { CryptoLibrary } from '@/signing/certificates';
import { CryptoKeyManagerService, CryptoService, PinChange } from '@/signing/token';
import { ModalService } from '@/ui/dialogs';
import { PseContainerDialog } from './pse-container-dialog';

/** Changes a token's PIN and adds containers, asking for the PIN where the device wants it. */
@Injectable({ providedIn: 'root' })
export class DeviceManager {
  private readonly cryptoService = inject(CryptoService);
  private readonly keyManager = inject(CryptoKeyManagerService);
  private readonly modalService = inject(ModalService);

  /** False when the user gives no PIN. */
  async changePin(change: PinChange): Promise<boolean> {
    return !!(await this.keyManager.catchTokenPinError(() =>
      this.cryptoService.changePin(change).then(() => true),
    ));
  }

  /** Nothing when the library takes no containers, or the user gives up. */
  async addPse({ CanAddPse, Type }: CryptoLibrary): Promise<CryptoDevice | undefined> {
    const container = CanAddPse ? await this.modalService.open(PseContainerDialog) : undefined;
    return (
      container &&
      Type &&
      this.keyManager.catchTokenPinError(() => this.cryptoService.addPse(Type, container))
    );
  }
}
