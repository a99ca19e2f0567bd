/*
 * Imitates a USB token that signs with an ECDSA key, using Web Crypto for the key and localStorage
 * for what the token remembers. `login` checks the PIN, makes the key pair if there is none, posts
 * the public half to the bank's address and only then marks the device unlocked. `sign`, `getCSR`
 * and `changePin` demand that mark, which lives in memory and so is lost on a reload, while PIN,
 * key and certificates stay. Stored data is read through `recall` and changed through `remember`.
 */
import {
  CertificateSubject,
  CryptoDevice,
  CryptoProviderConnector,
  DeviceLockedError,
} from '../token-connector';
import { originalFetch } from './original-fetch';

/** What the token remembers without power. */
interface Memory {
  pin: string;
  /**
   * Serials in upper-case hex, not the certificates' text; each serves as the certificate's
   * handle.
   */
  certificates: string[];
  /**
   * The private half, missing until the first login with the right PIN.
   */
  key?: JsonWebKey;
  /**
   * Base64 of the public half in SPKI form, which `getCSR` parses and puts into the request whole.
   */
  publicKey?: string;
}

const token: CryptoDevice = { Id: '0', Name: 'Рутокен ЭЦП', Serial: '0923216834' };
/**
 * One object serves making, importing and signing: the key operations read `namedCurve`, signing
 * reads `hash`.
 */
const algorithm = { name: 'ECDSA', namedCurve: 'P-256', hash: 'SHA-256' };
const commonName = '2.5.4.3';
const ecdsaWithSha256 = '1.2.840.10045.4.3.2';

/** The USB token of the simulated phone. Its first PIN is 12345678. */
export class SimulatedToken implements CryptoProviderConnector {
  readonly Type: string = 'AKTIV_RUTOKEN';
  readonly Version = '2.8.0';
  /**
   * While false, `getDevices` gives an empty list and the PIN and login checks throw.
   */
  isPlugged = true;
  /** How many ms it takes to wake up. */
  delay = 0;
  isWaking = false;

  /** The devices that have had their PIN. */
  private readonly unlocked = new Set<string>();

  async getDevices(): Promise<CryptoDevice[]> {
    if (!this.isPlugged) {
      // The login is lost here, when a listing finds the token unplugged, not at the moment
      // `isPlugged` changes.
      this.unlocked.clear();
    }
    return this.isPlugged ? [token] : [];
  }

  async checkAuthState(deviceId: string): Promise<boolean> {
    this.isWaking = true;
    // Even a delay of 0 waits for a timer, so other code can run while `isWaking` is true.
    await new Promise((awake) => setTimeout(awake, this.delay));
    this.isWaking = false;
    return this.unlocked.has(deviceId);
  }

  async login(deviceId: string, pin: string): Promise<void> {
    // The order matters: a wrong PIN throws before a key is made, and a hand-out that rejects
    // leaves the device locked.
    this.checkPin(deviceId, pin);
    await this.handOut(deviceId);
    this.unlocked.add(deviceId);
  }

  async logout(deviceId: string): Promise<void> {
    this.unlocked.delete(deviceId);
  }

  async findCerticate(deviceId: string, hexSerial: string): Promise<string | undefined> {
    // The handle is the serial itself, compared exactly, so lower-case hex finds nothing. No login
    // is needed.
    return recall(deviceId).certificates.find((known) => known === hexSerial);
  }

  async saveCert(deviceId: string, pem: string): Promise<string> {
    const { fromBER, Integer, Sequence } = await import('asn1js');
    // Removes the BEGIN and END lines and all white space, leaving the base64 of the DER. The lazy
    // `.*?` ends each match at the nearest closing dashes.
    const { result } = fromBER(toBytes(pem.replace(/-----.*?-----|\s/g, '')));
    const [content] = result instanceof Sequence ? result.valueBlock.value : [];
    // The serial is the second element only where the version comes first, as in X.509 v3. Without
    // a version, the algorithm's sequence stands here and the check below throws.
    const serial = content instanceof Sequence ? content.valueBlock.value[1] : undefined;
    if (!(serial instanceof Integer)) {
      throw new Error('Не удалось прочитать сертификат');
    }
    // `toString(16)` writes no leading zero: the bytes 0A 1B give "A1B", not "0A1B".
    const hexSerial = serial.toBigInt().toString(16).toUpperCase();
    remember(deviceId, { certificates: [...recall(deviceId).certificates, hexSerial] });
    return hexSerial;
  }

  async sign(deviceId: string, _certificate: string, data: string): Promise<string> {
    // The certificate isn't consulted, because the token has a single key.
    return toBase64(await this.signBytes(deviceId, toBytes(data)));
  }

  async changePin(deviceId: string, oldPin: string, pin: string): Promise<void> {
    // Checked before the old PIN, so a locked device gives `DeviceLockedError` even if that PIN is
    // wrong too.
    this.checkLoggedIn(deviceId);
    this.checkPin(deviceId, oldPin);
    remember(deviceId, { pin });
  }

  /**
   * Only `FullName` of the subject goes into the request; without one the common name is empty.
   */
  async getCSR({ Id: deviceId }: CryptoDevice, { FullName = '' }: CertificateSubject): Promise<string> {
    this.checkLoggedIn(deviceId);
    const asn = await import('asn1js');
    const sequence = (...value: InstanceType<typeof asn.BaseBlock>[]) => new asn.Sequence({ value });
    const name = sequence(
      new asn.ObjectIdentifier({ value: commonName }),
      new asn.Utf8String({ value: FullName }),
    );
    const content = sequence(
      new asn.Integer({ value: 0 }),
      sequence(new asn.Set({ value: [name] })),
      asn.fromBER(toBytes(recall(deviceId).publicKey!)).result,
    );
    // The signature covers the DER of `content`, so `content` has to be complete before this step.
    const request = sequence(
      content,
      sequence(new asn.ObjectIdentifier({ value: ecdsaWithSha256 })),
      new asn.BitString({ valueHex: await this.signBytes(deviceId, content.toBER()) }),
    );
    return toBase64(request.toBER());
  }

  private async signBytes(deviceId: string, data: BufferSource): Promise<ArrayBuffer> {
    this.checkLoggedIn(deviceId);
    // The key is there once the device is unlocked, because `login` runs `handOut` before it sets
    // the mark.
    const key = await crypto.subtle.importKey('jwk', recall(deviceId).key!, algorithm, false, ['sign']);
    return crypto.subtle.sign(algorithm, key, data);
  }

  /** Stands for the visit to the bank at which the token got its key, and the bank the public half. */
  private async handOut(deviceId: string): Promise<void> {
    // Later logins keep the stored key, so certificates issued for it still fit.
    if (!recall(deviceId).key) {
      // The pair has to be extractable, or the private half couldn't be exported to storage below.
      const { privateKey, publicKey } = await crypto.subtle.generateKey(algorithm, true, ['sign']);
      remember(deviceId, {
        key: await crypto.subtle.exportKey('jwk', privateKey),
        publicKey: toBase64(await crypto.subtle.exportKey('spki', publicKey)),
      });
    }
    // If the token was unplugged in the meantime no device is found, and `JSON.stringify` leaves
    // `serial` out.
    const device = (await this.getDevices()).find(({ Id }) => Id === deviceId);
    const body = JSON.stringify({ serial: device?.Serial, publicKey: recall(deviceId).publicKey });
    // Sent at each login, not just when the key is new.
    await originalFetch('/bank/token/hand-out', { method: 'POST', body });
  }

  private checkPin(deviceId: string, pin: string): void {
    this.checkPlugged();
    if (pin !== recall(deviceId).pin) {
      throw new Error('Неверный PIN-код устройства');
    }
  }

  private checkLoggedIn(deviceId: string): void {
    this.checkPlugged();
    if (!this.unlocked.has(deviceId)) {
      throw new DeviceLockedError();
    }
  }

  private checkPlugged(): void {
    if (!this.isPlugged) {
      throw new Error('Устройство отключено');
    }
  }
}

/**
 * Stored fields override the defaults, so a device with nothing stored has the first PIN and no
 * certificates.
 */
function recall(deviceId: string): Memory {
  return {
    pin: '12345678',
    certificates: [],
    ...(JSON.parse(localStorage.getItem(`phone.token.${deviceId}`) ?? '{}') as object),
  };
}

function remember(deviceId: string, change: Partial<Memory>): void {
  // Merges the change into what is stored: a new PIN alone leaves the key and the certificates as
  // they were.
  localStorage.setItem(`phone.token.${deviceId}`, JSON.stringify({ ...recall(deviceId), ...change }));
}

function toBytes(base64: string): Uint8Array<ArrayBuffer> {
  return Uint8Array.from(atob(base64), (character) => character.charCodeAt(0));
}

function toBase64(bytes: ArrayBuffer): string {
  return btoa(String.fromCharCode(...new Uint8Array(bytes)));
}
