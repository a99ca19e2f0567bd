/** A USB token, or a file that holds keys as one does. */
export interface CryptoDevice {
  /** What its connector calls it. */
  readonly Id: string;
  readonly Name: string;
  /** What certificates call it. */
  readonly Serial: string;
}

/** Whom a certificate names. */
export type CertificateSubject = Partial<
  Record<
    | 'City'
    | 'Company'
    | 'CountryCode'
    | 'Department'
    | 'Email'
    | 'FullName'
    | 'Inn'
    | 'Name'
    | 'Ogrn'
    | 'OgrnIP'
    | 'Patronymic'
    | 'Position'
    | 'Region'
    | 'SNILS'
    | 'Surname',
    string
  >
>;

/** The device does this only after its PIN. */
export class DeviceLockedError extends Error {}

/**
 * Drives the devices of one kind. Certificates are PEM; data, signatures and certificate requests are base64. The
 * message of a failure is for the user to read.
 */
export interface CryptoProviderConnector {
  /** The bank's name for the kind, such as "AKTIV_RUTOKEN". */
  readonly Type: string;
  /** The version of the plug-in behind the connector, where there is one. */
  readonly Version?: string;
  /** Gets ready to work as the bank's library for this kind wants. */
  initialize?(library: {
    SafeTouchOnly: boolean;
    HardwareHash: boolean;
    PublicKeyAlg: number;
  }): Promise<void>;
  getDevices(): Promise<CryptoDevice[]>;
  /** Whether the device has had its PIN. */
  checkAuthState(deviceId: string): Promise<boolean>;
  login(deviceId: string, pin: string): Promise<void>;
  logout(deviceId: string): Promise<void>;
  /** The handle of the certificate with this serial, in capitals, if the device holds it. */
  findCerticate(deviceId: string, hexSerial: string): Promise<string | undefined>;
  /** Stores a certificate and gives its handle. */
  saveCert(deviceId: string, pem: string): Promise<string>;
  sign(deviceId: string, certificate: string, data: string): Promise<string>;
  /** Fails with a `DeviceLockedError` before the login, as `getCSR` and `addDevice` do. */
  changePin(deviceId: string, oldPin: string, newPin: string): Promise<void>;
  /** A PKCS #10 request for a certificate. */
  getCSR(device: CryptoDevice, subject: CertificateSubject): Promise<string>;
  /** Loads a container that exists, or creates it. Only connectors of files have it. */
  addDevice?(device: CryptoDevice, exists: boolean): Promise<CryptoDevice>;
}
