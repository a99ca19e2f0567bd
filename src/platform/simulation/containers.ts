import type { CryptoDevice } from '../token-connector';
import { SimulatedToken } from './token';

const storageKey = 'phone.containers';

/** The files with keys on the simulated phone. Each works as a token does, and has the same first PIN. */
export class SimulatedContainers extends SimulatedToken {
  override readonly Type = 'WEB_MESSAGE_PRO';

  override async getDevices(): Promise<CryptoDevice[]> {
    return JSON.parse(localStorage.getItem(storageKey) ?? '[]') as CryptoDevice[];
  }

  async addDevice(container: CryptoDevice, exists: boolean): Promise<CryptoDevice> {
    const known = await this.getDevices();
    if (!container.Id) {
      throw new Error('Не указан путь до контейнера');
    }
    if (known.some(({ Id }) => Id === container.Id) !== exists) {
      throw new Error(exists ? 'Контейнер не найден' : 'Такой контейнер уже есть');
    }
    if (!exists) {
      localStorage.setItem(storageKey, JSON.stringify([...known, container]));
    }
    return container;
  }
}
