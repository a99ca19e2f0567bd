/** Every way in which the bank lets a user sign or confirm. */
export enum CryptoTypeCode {
  NONE = 'NONE',
  PAYCONTROL = 'PAYCONTROL',
  EMULATOR = 'EMULATOR',
  NOTIFY = 'NOTIFY',
  DEVICE_ID = 'DEVICE_ID',
  INPUT_CODE = 'INPUT_CODE',
  OTP_TOKEN = 'OTP_TOKEN',
  KSK = 'KSK',
  CRYPTO_API = 'CRYPTO_API',
  AKTIV_RUTOKEN = 'AKTIV_RUTOKEN',
  RUTOKEN = 'RUTOKEN',
  SIGN = 'SIGN',
  JACARTA_GOST = 'JACARTA_GOST',
  JACARTA = 'JACARTA',
  USER_PASSWORD = 'USER_PASSWORD',
  USER_QUESTION = 'USER_QUESTION',
  WEB_MESSAGE_PRO = 'WEB_MESSAGE_PRO',
}

/** Whether this way signs with a key on a token. */
export function isDeviceType(type: CryptoTypeCode | undefined): boolean {
  return (
    type === CryptoTypeCode.AKTIV_RUTOKEN ||
    type === CryptoTypeCode.JACARTA_GOST ||
    type === CryptoTypeCode.WEB_MESSAGE_PRO
  );
}

export const SecurityTypeCaption: Readonly<Record<CryptoTypeCode, string>> = {
  NONE: 'NONE',
  PAYCONTROL: 'PayControl',
  EMULATOR: 'Эмулятор подписи Java Applet (ХЭШ MD5)',
  NOTIFY: 'Notify',
  DEVICE_ID: 'Device Id',
  INPUT_CODE: 'SMS-подпись',
  OTP_TOKEN: 'Otp Token',
  KSK: 'КСК-код',
  CRYPTO_API: 'СКЗИ',
  AKTIV_RUTOKEN: 'Рутокен',
  RUTOKEN: 'Рутокен',
  SIGN: 'Рутокен',
  JACARTA_GOST: 'JaCarta GOST',
  JACARTA: 'JaCarta',
  USER_PASSWORD: 'User password',
  USER_QUESTION: 'User question',
  WEB_MESSAGE_PRO: 'Web message pro',
};
