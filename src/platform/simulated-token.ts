/*
 * Imitates a signing token with WebCrypto, keeping its PIN, certificate serials and key pair in
 * localStorage but the login only in the instance, so a reload keeps the key and ends the login.
 * Login comes first: it checks the PIN and makes the key if there is none yet. Signing, requesting
 * a certificate and changing the PIN fail when the token is unplugged, and with DeviceLockedError
 * when nobody is logged in.
 */
import {
  CertificateSubject,
  CryptoDevice,
  CryptoProviderConnector,
  DeviceLockedError,
} from './token-connector';

/** What the token remembers without power. */
interface Memory {
  pin: string;
  certificates: string[];
  key?: JsonWebKey;
  publicKey?: string;
}

const storageKey = 'phone.token';
const device: CryptoDevice = { Id: '0', Name: 'Рутокен ЭЦП', Serial: '0923216834' };
const algorithm = { name: 'ECDSA', namedCurve: 'P-256', hash: 'SHA-256' };
const commonName = '2.5.4.3';
const ecdsaWithSha256 = '1.2.840.10045.4.3.2';

/** The USB token of the simulated phone. Its first PIN is 12345678. */
export class SimulatedToken implements CryptoProviderConnector {
  readonly Type = 'AKTIV_RUTOKEN';
  readonly Version = '2.8.0';
  isPlugged = true;

  private isLoggedIn = false;

  async getDevices(): Promise<CryptoDevice[]> {
    // Listing devices while the token is out ends the login, so plugging it back in afterwards
    // doesn't restore it.
    this.isLoggedIn &&= this.isPlugged;
    return this.isPlugged ? [device] : [];
  }

  async checkAuthState(): Promise<boolean> {
    return this.isLoggedIn;
  }

  async login(_deviceId: string, pin: string): Promise<void> {
    this.checkPin(pin);
    await this.handOut();
    // Set last, so a wrong PIN or a failed hand-out request doesn't log anybody in.
    this.isLoggedIn = true;
  }

  async logout(): Promise<void> {
    this.isLoggedIn = false;
  }

  async findCerticate(_deviceId: string, hexSerial: string): Promise<string | undefined> {
    return recall().certificates.find((known) => known === hexSerial);
  }

  async saveCert(_deviceId: string, pem: string): Promise<string> {
    const { fromBER, Integer, Sequence } = await import('asn1js');
    const { result } = fromBER(toBytes(pem.replace(/-----.*?-----|\s/g, '')));
    const [content] = result instanceof Sequence ? result.valueBlock.value : [];
    // In the body of an X.509 certificate the serial follows the explicit version. Without a
    // version, index 1 holds no Integer and the error below is thrown.
    const serial = content instanceof Sequence ? content.valueBlock.value[1] : undefined;
    if (!(serial instanceof Integer)) {
      throw new Error('Не удалось прочитать сертификат');
    }
    // Leading zeros are lost: the bytes 0A 1B give "A1B". findCerticate compares this text
    // exactly, capitals included.
    const hexSerial = serial.toBigInt().toString(16).toUpperCase();
    remember({ certificates: [...recall().certificates, hexSerial] });
    return hexSerial;
  }

  async sign(_deviceId: string, _certificate: string, data: string): Promise<string> {
    return toBase64(await this.signBytes(toBytes(data)));
  }

  async changePin(_deviceId: string, oldPin: string, pin: string): Promise<void> {
    this.checkLoggedIn();
    this.checkPin(oldPin);
    remember({ pin });
  }

  async getCSR(_device: CryptoDevice, { FullName = '' }: CertificateSubject): Promise<string> {
    this.checkLoggedIn();
    const asn = await import('asn1js');
    const sequence = (...value: InstanceType<typeof asn.BaseBlock>[]) => new asn.Sequence({ value });
    const name = sequence(
      new asn.ObjectIdentifier({ value: commonName }),
      new asn.Utf8String({ value: FullName }),
    );
    const content = sequence(
      new asn.Integer({ value: 0 }),
      sequence(new asn.Set({ value: [name] })),
      asn.fromBER(toBytes(recall().publicKey!)).result,
    );
    // The signature covers the encoded content alone, so any field added to content has to be
    // there before this point.
    const request = sequence(
      content,
      sequence(new asn.ObjectIdentifier({ value: ecdsaWithSha256 })),
      new asn.BitString({ valueHex: await this.signBytes(content.toBER()) }),
    );
    return toBase64(request.toBER());
  }

  private async signBytes(data: BufferSource): Promise<ArrayBuffer> {
    this.checkLoggedIn();
    // The key is there because login stores one, through handOut, before it sets isLoggedIn.
    const key = await crypto.subtle.importKey('jwk', recall().key!, algorithm, false, ['sign']);
    return crypto.subtle.sign(algorithm, key, data);
  }

  /** Stands for the visit to the bank at which the token got its key, and the bank the public half. */
  private async handOut(): Promise<void> {
    if (!recall().key) {
      // The key must be extractable, or exporting the private half for storage would fail.
      const { privateKey, publicKey } = await crypto.subtle.generateKey(algorithm, true, ['sign']);
      remember({
        key: await crypto.subtle.exportKey('jwk', privateKey),
        publicKey: toBase64(await crypto.subtle.exportKey('spki', publicKey)),
      });
    }
    // Sent at each login, not just when the key is new, so the bank is told of a key from an
    // earlier run again.
    const body = JSON.stringify({ serial: device.Serial, publicKey: recall().publicKey });
    await fetch('/bank/token/hand-out', { method: 'POST', body });
  }

  private checkPin(pin: string): void {
    this.checkPlugged();
    if (pin !== recall().pin) {
      throw new Error('Неверный PIN-код устройства');
    }
  }

  private checkLoggedIn(): void {
    this.checkPlugged();
    if (!this.isLoggedIn) {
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
 * Saved fields override the defaults, so the first PIN holds until changePin stores another. Each
 * call parses afresh; altering the result saves nothing without remember.
 */
function recall(): Memory {
  return {
    pin: '12345678',
    certificates: [],
    ...(JSON.parse(localStorage.getItem(storageKey) ?? '{}') as object),
  };
}

function remember(change: Partial<Memory>): void {
  localStorage.setItem(storageKey, JSON.stringify({ ...recall(), ...change }));
}

function toBytes(base64: string): Uint8Array<ArrayBuffer> {
  return Uint8Array.from(atob(base64), (character) => character.charCodeAt(0));
}

/**
 * Each byte becomes a separate argument of one call, so this suits short data such as keys,
 * signatures and requests.
 */
function toBase64(bytes: ArrayBuffer): string {
  return btoa(String.fromCharCode(...new Uint8Array(bytes)));
}
