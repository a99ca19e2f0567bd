import { randomUUID } from 'node:crypto';
import { Refusal } from '../bank.ts';
import type { Routes } from '../core/area.ts';
import { SentCode } from '../core/codes.ts';

interface Registration {
  login: string;
  deviceId: string;
  salt: string;
  secret: string;
  code: SentCode;
}

/** Phones that were given a salt or a code and haven't confirmed their PIN yet. */
class Registrations {
  readonly salts = new Map<string, string>();
  readonly open = new Map<string, Registration>();
}

export const pins: Routes = {
  'GET rest/corp/pin/request_parameters': ({ bank, user, query }) => {
    const salt = randomUUID().slice(0, 8);
    bank.get(Registrations).salts.set(`${user.login} ${query.get('device_id')}`, salt);
    return { length: 5, allowedSymbols: '0123456789', hashAlgorithm: 'sha256', salt };
  },

  'PUT rest/corp/pin/register/v2': ({ bank, user, query }) => {
    const { salts, open } = bank.get(Registrations);
    const deviceId = query.get('device_id') ?? '';
    const salt = salts.get(`${user.login} ${deviceId}`);
    const secret = query.get('salted_pin');
    if (!salt || !secret) {
      throw new Refusal('2001', 'Не удается зарегистрировать устройство');
    }
    const earlier = open.get(query.get('doc_id') ?? '');
    if (query.has('resend') && earlier?.login !== user.login) {
      throw new Refusal('3005', 'Запрос на установку кода не найден');
    }
    const docId = query.get('doc_id') ?? randomUUID();
    const code = new SentCode(bank, user.phone, (text) => `Код для установки ПИН-кода: ${text}`);
    open.set(docId, { login: user.login, deviceId, salt, secret, code });
    return {
      docId,
      confirmData: {
        type: 'INPUT_CODE',
        attempts: String(code.attemptsLeft),
        timeout: String(SentCode.life),
        text: `Код отправлен на ${maskedPhone(user.phone)}`,
      },
    };
  },

  'PUT rest/corp/pin/confirm/v3': ({ bank, user, body }) => {
    const { open } = bank.get(Registrations);
    const registration = open.get(body.docId);
    if (registration?.login !== user.login || registration.deviceId !== body.deviceId) {
      throw new Refusal('3005', 'Запрос на установку кода не найден');
    }
    const { code, deviceId, secret, salt } = registration;
    if (!code.accept(body.result)) {
      return {
        success: 'false',
        leftAttempts: String(code.attemptsLeft),
        message: code.attemptsLeft ? 'Неверный код' : 'Попытки закончились. Запросите новый код',
      };
    }
    open.delete(body.docId);
    user.devices.set(deviceId, { secret, salt });
    return { success: 'true', sysuser: user.systemName };
  },

  'GET rest/corp/pin/auth': () => ({}),

  'GET rest/corp/pin/devices': ({ user }) => [...user.devices.keys()].map((deviceId) => ({ deviceId })),
};

/** "+7 (912) ***-**-89" */
export function maskedPhone(phone: string): string {
  return `+7 (${phone.slice(2, 5)}) ***-**-${phone.slice(-2)}`;
}
