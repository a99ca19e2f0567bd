import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { ErrorModel, readData, requestService } from '@/core/http';
import { CertificateSettings, SecuritySettings } from '@/core/settings';
import { CryptoDevice, CryptoProviderConnector, DeviceLockedError } from '@/platform';
import { CryptoSecurityModel, CryptoTypeCode } from '@/signing/confirmation';
import { CryptoProviderRegistry } from './crypto-provider-registry';
import { DeviceAddress, readDeviceFailure } from './device-errors';

export interface DevicePin extends DeviceAddress {
  readonly Pin: string;
}

export interface PinChange extends DeviceAddress {
  readonly OldPin: string;
  readonly NewPin: string;
}

/** A file that holds keys. */
export interface PseContainer {
  PsePath: string;
  /** The file exists already: it is loaded, not created. */
  PseExists: boolean;
}

/** What a token does for the user. It shows nothing: a locked one fails with `CryptoProviderNotLoggedInError`. */
@Injectable({ providedIn: 'root' })
export class CryptoService {
  private readonly requestService = inject(requestService);
  private readonly registry = inject(CryptoProviderRegistry);

  /** The signature under each of the data, made one after the other. All are base64. */
  async signData(model: CryptoSecurityModel, data: readonly string[]): Promise<string[]> {
    const { Type } = model;
    const device = (await this.registry.getDevices(Type)).find(({ Serial }) => Serial === model.DeviceId);
    if (!device) {
      throw ErrorModel.create('Устройство криптографии не найдено');
    }
    const { Id } = device;
    return this.runAndLock({ DeviceId: Id, Type }, async (connector) => {
      if (!(await connector.checkAuthState(Id))) {
        throw new DeviceLockedError();
      }
      const certificate =
        (await connector.findCerticate(Id, model.CertificateHexSerial.toUpperCase())) ??
        (await connector.saveCert(Id, await this.getCertificateData(model.CertificateId)));
      const signatures: string[] = [];
      for (const one of data) {
        signatures.push(await connector.sign(Id, certificate, one));
      }
      return signatures;
    });
  }

  /** The certificate as PEM. */
  getCertificateData(id: string): Promise<string> {
    const url = CertificateSettings.Instance.EndPoints.CryptoGetCertificateData(id);
    const options = {
      params: { format: 'pem' },
      headers: { Accept: 'text/plain' },
      responseType: 'text',
    } as const;
    return firstValueFrom(readData(this.requestService.getLocked<string>(url, options)));
  }

  loginCryptoProvider(pin: DevicePin): Promise<void> {
    return this.run(pin, (connector) => connector.login(pin.DeviceId, pin.Pin));
  }

  changePin(change: PinChange): Promise<void> {
    return this.run(change, (connector) =>
      connector.changePin(change.DeviceId, change.OldPin, change.NewPin),
    );
  }

  addPse(Type: CryptoTypeCode, { PsePath, PseExists }: PseContainer): Promise<CryptoDevice> {
    return this.run({ DeviceId: PsePath, Type }, (connector) => {
      if (!connector.addDevice) {
        throw ErrorModel.create('addPse not implemented');
      }
      return connector.addDevice({ Id: PsePath, Name: PsePath, Serial: PsePath }, PseExists);
    });
  }

  /** Where the settings say so, the device wants its PIN again after this work, however the work ends. */
  runAndLock<T>(device: DeviceAddress, work: (connector: CryptoProviderConnector) => Promise<T>): Promise<T> {
    return this.run(device, async (connector) => {
      try {
        return await work(connector);
      } finally {
        if (SecuritySettings.Instance.CryptoProvider.AutoLogoutAfterCompleteOperation) {
          // A device that was pulled out is locked anyway.
          await connector.logout(device.DeviceId).catch(() => undefined);
        }
      }
    });
  }

  private async run<T>(
    device: DeviceAddress,
    work: (connector: CryptoProviderConnector) => Promise<T>,
  ): Promise<T> {
    try {
      return await work(await this.registry.getProvider(device.Type));
    } catch (failure) {
      throw readDeviceFailure(failure, device);
    }
  }
}
