/*
 * Replaces the page's `cordova.exec` so that PayControl actions are answered from a key list in
 * `localStorage` and from the bank's endpoints under `/bank/pay-control/`. `exec` hands an
 * action's name and arguments to `run`, whose promise settles one of the two callbacks. New and
 * changed keys both pass through `register`, while online actions pass through `act`, which first
 * needs a stored key matching user and password. Offline codes come from the key's secret alone,
 * with no request. The list is read from storage afresh at each use, so no copy in memory can go
 * stale.
 */
import { originalFetch } from './original-fetch';

interface StoredKey {
  userId: string;
  secret: string;
  password: string;
  pushToken: string;
}

interface Transaction {
  id: string;
  text: string;
}

interface Registration {
  keyPassword: string;
  deviceToken: string;
}

interface OnlineAction {
  actionTag: string;
  keyPassword: string;
  userId: string;
  transactionId: string;
}

interface OfflineAction {
  keyPassword: string;
  userId: string;
  qrValue: string;
}

const storageKey = 'phone.payControlKeys';

/** Installs the Cordova plug-in of PayControl. */
export function simulatePayControl(deviceId: string): void {
  const store = new KeyStore(deviceId);
  // Since `run` is async, even arguments that fail to parse end in `failed`, which gets the
  // message alone.
  const exec = (
    answered: (answer: unknown) => void,
    failed: (reason: string) => void,
    _service: string,
    action: string,
    args: unknown[],
  ) => store.run(action, args).then(answered, (error: Error) => failed(error.message));
  // `window.cordova` must exist by now, as `Object.assign` throws on an undefined target; its
  // other members stay.
  Object.assign((window as unknown as { cordova: object }).cordova, { exec });
}

/** It keeps keys over reloads and asks the stand-in bank. */
class KeyStore {
  constructor(private readonly deviceId: string) {}

  async run(action: string, args: unknown[]): Promise<unknown> {
    const [, first, second] = args as string[];
    switch (action) {
      case 'keyReg':
        return this.register(first, JSON.parse(second) as Registration);
      case 'deleteExpiredKeys':
      case 'unsubscribePush':
      case 'unsubscribeUserPush':
        return undefined;
      case 'countKeysInStore':
        return this.keys.length;
      case 'checkUserKey':
        // The answer is the text "true" or "false", not a boolean.
        return `${!!this.find(first, second)}`;
      case 'deleteUserKey':
        this.keys = this.keys.filter(({ userId }) => userId !== first);
        return undefined;
      case 'deleteKeys':
        this.keys = [];
        return undefined;
      case 'getListKeys':
        return this.keys.map(({ userId }) => userId);
      // Here and in the next case `first` is the password by which `change` finds the key.
      case 'checkPushToken':
        return this.change(first, { pushToken: second });
      case 'checkPublicKey':
        return this.change(first, { password: second });
      case 'confirmOffline':
        return this.computeCode(JSON.parse(args[0] as string) as OfflineAction);
      case 'actionOnline':
        return this.act(JSON.parse(first) as OnlineAction);
      default:
        throw new Error(`The simulated PayControl has no action ${action}`);
    }
  }

  private get keys(): StoredKey[] {
    // Each read parses a new array, so a change lasts only when the whole list is assigned back.
    return JSON.parse(localStorage.getItem(storageKey) ?? '[]') as StoredKey[];
  }

  private set keys(keys: StoredKey[]) {
    localStorage.setItem(storageKey, JSON.stringify(keys));
  }

  private find(password: string, userId: string): StoredKey | undefined {
    return this.keys.find((key) => key.userId === userId && key.password === password);
  }

  private async register(text: string, parameters: Registration) {
    const { keyPassword: password, deviceToken: pushToken } = parameters;
    // The spread comes first, so that the given password and push token win over those in the
    // text.
    const key: StoredKey = { ...(JSON.parse(text) as StoredKey), password, pushToken };
    // The bank hears of it first: if it refuses, the throw leaves the stored list as it was.
    await ask('register', { ...key, deviceId: this.deviceId });
    // Drops the user's former key, which keeps one key per `userId`.
    this.keys = [...this.keys.filter(({ userId }) => userId !== key.userId), key];
  }

  private async change(password: string, change: Partial<StoredKey>): Promise<void> {
    const key = this.keys.find((known) => known.password === password);
    if (!key) {
      throw new Error('Ключ PayControl не найден');
    }
    const changed = { ...key, ...change };
    await this.register(JSON.stringify(key), {
      keyPassword: changed.password,
      deviceToken: changed.pushToken,
    });
  }

  /** Six digits that only this key makes of this text. */
  private async computeCode({ keyPassword, userId, qrValue }: OfflineAction): Promise<string> {
    const key = this.find(keyPassword, userId);
    // The colon after the user matters: for user 7, "paycontrol:7:x" passes and "paycontrol:70:x"
    // doesn't.
    if (!key || !qrValue.startsWith(`paycontrol:${userId}:`)) {
      throw new Error('Для этого QR-кода нет ключа PayControl');
    }
    const bytes = (text: string) => new TextEncoder().encode(text);
    const algorithm = { name: 'HMAC', hash: 'SHA-256' };
    const secret = await crypto.subtle.importKey('raw', bytes(key.secret), algorithm, false, ['sign']);
    const digest = await crypto.subtle.sign(algorithm, secret, bytes(qrValue));
    // Takes the digest's first four bytes as an unsigned number and keeps its last six digits:
    // 4000000042 leaves 42, padded to "000042".
    return `${new DataView(digest).getUint32(0) % 1_000_000}`.padStart(6, '0');
  }

  private async act(parameters: OnlineAction): Promise<unknown> {
    const { actionTag, keyPassword, transactionId, userId } = parameters;
    const key = this.find(keyPassword, userId);
    if (!key) {
      throw new Error('Ключ PayControl не найден');
    }
    if (actionTag === 'confirm' || actionTag === 'decline') {
      return ask('decide', { ...key, transactionId, isConfirmed: actionTag === 'confirm' });
    }
    const transactions = await ask<Transaction[]>('transactions', key);
    // Ids go back as JSON text; other tags get one transaction's text, or undefined if the bank
    // doesn't list it.
    return actionTag === 'getTransactionsList'
      ? JSON.stringify(transactions.map(({ id }) => id))
      : transactions.find(({ id }) => id === transactionId)?.text;
  }
}

async function ask<T>(path: string, body: object): Promise<T> {
  const answer = await originalFetch(`/bank/pay-control/${path}`, {
    method: 'POST',
    body: JSON.stringify(body),
  });
  const data = (await answer.json()) as T & { errorText?: string };
  // A refusal may also come with a good status, so `errorText` counts by itself.
  if (!answer.ok || data.errorText) {
    throw new Error(data.errorText);
  }
  return data;
}
