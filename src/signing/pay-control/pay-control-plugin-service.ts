import { Injectable, inject, isDevMode } from '@angular/core';
import { ErrorModel } from '@/core/http';
import { Phone } from '@/platform';
import { Diagnostics, describeFailure } from './diagnostics';

/** Whose key it is, and what opens it. */
export interface KeyAccess {
  readonly keyPassword: string;
  readonly userId: string;
}

export interface KeyRegistrationParams {
  readonly canReplace?: boolean;
  readonly keyPassword?: string;
  /** Where PayControl sends its notices. */
  readonly deviceToken?: string;
}

type OnlineAction = 'confirm' | 'decline' | 'getTransactionsList' | 'getTransactionData';

/** The key store of the phone, in the words of its plug-in. Off a phone nothing is called, and nothing comes of it. */
@Injectable({ providedIn: 'root' })
export class PayControlPluginService {
  private readonly phone = inject(Phone);
  private readonly diagnostics = new Diagnostics();

  async keyReg(key: string, params: KeyRegistrationParams = {}): Promise<void> {
    this.diagnostics.note('Регистрация ключа');
    await this.diagnostics.follow(
      this.run('keyReg', key, JSON.stringify(params)),
      'Ключ был зарегистрирован в устройстве',
      'Ошибка при регистрации ключа в устройстве',
    );
  }

  /** Puts a key into the store, in place of an earlier one, and lets notices come to this phone. */
  keyRegSilent(key: string, keyPassword: string, deviceToken: string): Promise<void> {
    return this.keyReg(key, { canReplace: true, keyPassword, deviceToken });
  }

  async checkUserKeyInStore({ keyPassword, userId }: KeyAccess): Promise<boolean> {
    this.diagnostics.note('Проверка ключей в хранилище');
    await this.run('deleteExpiredKeys');
    this.diagnostics.note('Просроченные ключи удалены');
    const count = await this.getKeysCountInStore();
    this.diagnostics.note(`Найдено ключей в хранилище: ${count}`);
    const isFound = count > 0 && `${await this.run('checkUserKey', keyPassword, userId)}` === 'true';
    this.diagnostics.note(
      isFound ? 'Найден ключ для переданного пароля' : 'Пароль не подошёл ни к одному ключу',
    );
    return isFound;
  }

  /** Brings the key's push token and public key up to date, and may give it a new password. */
  async checkKeyRegistration(
    keyPassword: string,
    newPassword: string | undefined,
    pushToken: string,
  ): Promise<void> {
    await this.run('checkPushToken', keyPassword, pushToken);
    await this.run('checkPublicKey', keyPassword, newPassword || keyPassword);
  }

  async getKeysCountInStore(): Promise<number> {
    return Number(await this.run('countKeysInStore')) || 0;
  }

  getListKeys(): Promise<unknown> {
    return this.run('getListKeys');
  }

  async unsubscribePush(keyPassword: string): Promise<void> {
    await this.run('unsubscribePush', keyPassword);
  }

  async unsubscribeUserPush({ keyPassword, userId }: KeyAccess): Promise<void> {
    await this.run('unsubscribeUserPush', keyPassword, userId);
  }

  removeUserKey(access: KeyAccess): Promise<void> {
    return this.remove(this.unsubscribeUserPush(access), 'deleteUserKey', access.userId);
  }

  deleteAllKeys(keyPassword: string): Promise<void> {
    return this.remove(this.unsubscribePush(keyPassword), 'deleteKeys');
  }

  /** The code with which the user confirms what a QR code describes. It takes no connection. */
  async confirmOffline({ keyPassword, userId }: KeyAccess, qrValue: string): Promise<string> {
    const params = JSON.stringify({ actionTag: 'offline', keyPassword, userId, qrValue });
    return `${(await this.call('confirmOffline', params)) ?? ''}`;
  }

  async confirmOnline(access: KeyAccess, transactionId: string): Promise<void> {
    await this.actionOnline('confirm', access, transactionId);
  }

  async declineOnline(access: KeyAccess, transactionId: string): Promise<void> {
    await this.actionOnline('decline', access, transactionId);
  }

  /** The ids of what waits for the user's word. */
  async getTransactionsList(access: KeyAccess): Promise<string[]> {
    const ids = JSON.parse(
      `${(await this.actionOnline('getTransactionsList', access, null)) || '[]'}`,
    ) as unknown[];
    return ids.map(String);
  }

  async getTransactionData(access: KeyAccess, transactionId: string): Promise<string> {
    return `${(await this.actionOnline('getTransactionData', access, transactionId)) ?? ''}`;
  }

  /** Keys that can't be deregistered are removed all the same. */
  private async remove(unsubscribing: Promise<void>, action: string, ...args: string[]): Promise<void> {
    await unsubscribing.catch((error) =>
      this.diagnostics.note(`Ошибка при отписке от пушей PayControl: ${describeFailure(error)}`),
    );
    await this.run(action, ...args).catch((error) => {
      throw ErrorModel.create(`Ошибка при удалении ключей PayControl: ${describeFailure(error)}`);
    });
  }

  private actionOnline(
    actionTag: OnlineAction,
    { keyPassword, userId }: KeyAccess,
    transactionId: string | null,
  ): Promise<unknown> {
    return this.diagnostics.follow(
      this.run('actionOnline', JSON.stringify({ actionTag, keyPassword, userId, transactionId })),
      `Выполнено действие ${actionTag}`,
      `Ошибка при выполнении действия ${actionTag}`,
    );
  }

  /** Nearly all actions are first told whether this is a development build. */
  private run(action: string, ...args: unknown[]): Promise<unknown> {
    return this.call(action, isDevMode(), ...args);
  }

  private async call(action: string, ...args: unknown[]): Promise<unknown> {
    return this.phone.system === 'web' ? undefined : this.phone.payControl.run(action, ...args);
  }
}
