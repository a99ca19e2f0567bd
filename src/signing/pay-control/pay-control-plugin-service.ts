import { Injectable, inject, isDevMode } from '@angular/core';
import { Phone } from '@/platform';

/** Whose key it is, and what opens it. */
export interface KeyAccess {
  readonly keyPassword: string;
  readonly userId: string;
}

type OnlineAction = 'confirm' | 'decline' | 'getTransactionsList' | 'getTransactionData';

/** The key store of the phone, in the words of its plug-in. */
@Injectable({ providedIn: 'root' })
export class PayControlPluginService {
  private readonly payControl = inject(Phone).payControl;

  /** Puts a key into the store, in place of an earlier one, and lets notices come to this phone. */
  async keyRegSilent(key: string, keyPassword: string, deviceToken: string): Promise<void> {
    await this.run('keyReg', key, JSON.stringify({ canReplace: true, keyPassword, deviceToken }));
  }

  async checkUserKeyInStore({ keyPassword, userId }: KeyAccess): Promise<boolean> {
    await this.run('deleteExpiredKeys');
    const count = Number(await this.run('countKeysInStore'));
    return count > 0 && `${await this.run('checkUserKey', keyPassword, userId)}` === 'true';
  }

  async removeUserKey({ keyPassword, userId }: KeyAccess): Promise<void> {
    // A key that can't be deregistered is removed all the same.
    await this.run('unsubscribeUserPush', keyPassword, userId).catch(() => undefined);
    await this.run('deleteUserKey', userId);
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

  private actionOnline(
    actionTag: OnlineAction,
    { keyPassword, userId }: KeyAccess,
    transactionId: string | null,
  ): Promise<unknown> {
    return this.run('actionOnline', JSON.stringify({ actionTag, keyPassword, userId, transactionId }));
  }

  /** The plug-in's first argument is always whether this is a development build. */
  private run(action: string, ...args: unknown[]): Promise<unknown> {
    return this.payControl.run(action, isDevMode(), ...args);
  }
}
