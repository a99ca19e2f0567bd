import type { Routes } from '../core/area.ts';
import { inDays } from '../core/days.ts';
import type { User } from '../core/users.ts';

/** One of a user's ways to sign. */
export interface Certificate {
  id: string;
  libId: string;
  cryptoTypeCode: string;
  serial: string;
  hexSerial: string;
  subjectName: string;
  validFrom: string;
  validTo: string;
  /** The serial of the token that holds its key. */
  deviceId?: string;
}

/** Kinds of certificates by the library that checks them. */
export const libraries: Readonly<Record<string, string>> = {
  '7': 'INPUT_CODE',
  '12': 'PAYCONTROL',
  '21': 'AKTIV_RUTOKEN',
  '25': 'WEB_MESSAGE_PRO',
};

export class Certificates {
  private readonly byLogin = new Map<string, Certificate[]>();
  private lastId = 4000;

  /** Whoever may sign can do so by SMS; the head of the company has a PayControl key and a token as well. */
  of(user: User): Certificate[] {
    if (!this.byLogin.has(user.login)) {
      this.byLogin.set(user.login, []);
      if (!user.mayNotSign) {
        this.issue(user, 'INPUT_CODE');
      }
      if (user.login === 'ivanova') {
        this.issue(user, 'PAYCONTROL', 40);
        this.issue(user, 'AKTIV_RUTOKEN', 20).deviceId = '0923216834';
      }
    }
    return this.byLogin.get(user.login)!;
  }

  issue(user: User, cryptoTypeCode: string, days = 365): Certificate {
    const id = ++this.lastId;
    const serial = `${id * 7919}`;
    const certificate: Certificate = {
      id: `${id}`,
      libId: Object.entries(libraries).find(([, type]) => type === cryptoTypeCode)?.[0] ?? '1',
      cryptoTypeCode,
      serial,
      hexSerial: Number(serial).toString(16).toUpperCase(),
      subjectName: user.fullName,
      validFrom: inDays(days - 365).toISOString(),
      validTo: inDays(days).toISOString(),
    };
    this.of(user).push(certificate);
    return certificate;
  }

  withdraw(user: User, cryptoTypeCode: string): void {
    const remaining = this.of(user).filter((certificate) => certificate.cryptoTypeCode !== cryptoTypeCode);
    this.byLogin.set(user.login, remaining);
  }
}

export const certificates: Routes = {
  'GET rest/corp/crypto/certificate': ({ bank, user }) => ({ certificate: bank.get(Certificates).of(user) }),

  'GET rest/corp/crypto/link': () => ({
    cryptoLink: Object.entries(libraries).map(([id, typeCode]) => ({
      id,
      typeCode,
      on: 'true',
      parameters: {
        entry: typeCode === 'AKTIV_RUTOKEN' ? [{ key: 'MIN_PLUGIN_VERSION', value: '2.4' }] : [],
      },
    })),
  }),
};
