import { saltedHash } from './digest.ts';
import type { Bank } from './bank.ts';

export interface Company {
  id: string;
  name: string;
}

export interface User {
  login: string;
  /** Names the user on registered phones: plain letters and digits. */
  systemName: string;
  fullName: string;
  phone: string;
  salt: string;
  /** The salted hash of the password: the bank never keeps the password itself. */
  secret: string;
  companies: Company[];
  activeCompanyId: string;
  /** Salted hash and salt of the PIN by device. */
  devices: Map<string, { secret: string; salt: string }>;
}

const salt = 'spring';

function user(login: string, password: string, more: Partial<User>): User {
  const companies = more.companies ?? [];
  return {
    login,
    systemName: `${login}1`,
    fullName: '',
    phone: '',
    salt,
    secret: saltedHash(password, 'sha256', salt),
    companies,
    activeCompanyId: companies[0]?.id ?? '',
    devices: new Map(),
    ...more,
  };
}

export class Users {
  readonly all: User[];

  constructor(_bank: Bank) {
    this.all = [
      user('ivanova', 'Vesna2026!', {
        fullName: 'Иванова Анна Сергеевна',
        phone: '+79121234589',
        companies: [
          { id: '1001', name: 'ООО "Ромашка"' },
          { id: '1002', name: 'ИП Иванова А. С.' },
          { id: '1003', name: 'ООО "Лютик"' },
        ],
      }),
    ];
  }

  byLogin(login: string): User | undefined {
    return this.all.find((candidate) => candidate.login === login);
  }

  bySystemName(name: string): User | undefined {
    return this.all.find((candidate) => candidate.systemName === name);
  }
}
