/*
 * Matches what the bank supports with what the phone can drive. getProvider takes the bank's
 * library for a type, then the phone's connector for it, initializes that connector with the
 * library and compares versions before handing it out. getDevices goes through the same steps.
 */
import { Injectable, inject } from '@angular/core';
import { compare, validate } from 'compare-versions';
import { firstValueFrom } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { CryptoDevice, CryptoProviderConnector, Phone } from '@/platform';
import { CryptoLibService } from '@/signing/certificates';
import { CryptoTypeCode } from '@/signing/confirmation';
import { readConnectorFailure } from './device-errors';

/** Finds among the phone's connectors the one for a kind of device. */
@Injectable({ providedIn: 'root' })
export class CryptoProviderRegistry {
  private readonly cryptoLibService = inject(CryptoLibService);
  private readonly phone = inject(Phone);

  /** Fails unless the bank has a library for the kind, and the phone a connector that is new enough for it. */
  async getProvider(type: CryptoTypeCode): Promise<CryptoProviderConnector> {
    const libraries = await firstValueFrom(this.cryptoLibService.getCryptoLinkList());
    const library = libraries.find(({ Type }) => Type === type);
    if (!library) {
      throw ErrorModel.create('Криптопровайдер не найден');
    }
    // A connector's Type is compared as a string, hence the template around the code.
    const connector = this.phone.tokens.find(({ Type }) => Type === `${type}`);
    if (!connector) {
      throw ErrorModel.create('Провайдер не найден');
    }
    // Without an initialize method the whole chain is skipped, catch included.
    await connector.initialize?.(library).catch(failInOwnWords);
    const { Version = '' } = connector;
    const { MinVersion } = library;
    // compare throws on a malformed version, so both are validated first. A connector without a
    // Version gets '' and passes unchecked; 2.3.9 against 2.4 is refused.
    if (validate(Version) && validate(MinVersion) && compare(Version, MinVersion, '<')) {
      throw ErrorModel.create(
        `Плагин устарел. Текущая версия ${Version}.\nМинимальная версия плагина ${MinVersion}.`,
      );
    }
    return connector;
  }

  async getDevices(type: CryptoTypeCode): Promise<CryptoDevice[]> {
    return (await this.getProvider(type)).getDevices().catch(failInOwnWords);
  }

  /**
   * Lists the phone's connectors alone, without asking whether the bank has a library for them.
   */
  getProvidersTypesList(): CryptoTypeCode[] {
    return this.phone.tokens.map(({ Type }) => Type as CryptoTypeCode);
  }
}

function failInOwnWords(failure: unknown): never {
  throw readConnectorFailure(failure);
}
