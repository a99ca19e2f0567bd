import { saltedHash } from './hash.ts';
import { accountNumber, taxNumber } from './requisites.ts';

export interface Company {
  id: string;
  name: string;
  inn: string;
  /** The number of its main account. */
  account: string;
  /** How many people have to sign a document, where it isn't one. */
  signatures?: number;
}

/** A hashed password, as the bank and the app exchange it. */
export interface HashedPassword {
  hashAlg: string;
  hashedPassword: string;
  salt: string;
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
  /** Passwords that the user had before and may not take again. */
  formerPasswords: HashedPassword[];
  /** The bank wants a new password before the user goes on. */
  passwordExpired: boolean;
  /** May sign documents, but not hand them to the bank. */
  mayNotSend?: boolean;
  /** Prepares documents for others to sign. */
  mayNotSign?: boolean;
  companies: Company[];
  activeCompanyId: string;
  /** Salted hash and salt of the PIN by device. */
  devices: Map<string, { secret: string; salt: string }>;
}

const romashka = {
  id: '1001',
  name: 'ООО "Ромашка"',
  inn: '7709123453',
  account: '40702810600000004821',
};
const ivanovaBusiness = {
  id: '1002',
  name: 'ИП Иванова А. С.',
  inn: '770912345616',
  account: '40802810300000001202',
};
const lutik = { id: '1003', name: 'ООО "Лютик"', inn: '7709543218', account: '40702810200000003303' };
const klever: Company = {
  id: '1004',
  name: 'ООО "Клевер"',
  inn: taxNumber('770967104'),
  account: accountNumber('40702', '810', '4404'),
  signatures: 2,
};

function user(login: string, password: string, more: Partial<User>): User {
  const companies = more.companies ?? [];
  const salt = `${login}spring`;
  return {
    login,
    systemName: `${login}1`,
    fullName: '',
    phone: '',
    salt,
    secret: saltedHash(password, 'sha256', salt),
    formerPasswords: [],
    passwordExpired: false,
    companies,
    activeCompanyId: companies[0]?.id ?? '',
    devices: new Map(),
    ...more,
  };
}

export class Users {
  readonly all: User[];

  constructor() {
    // Copies: what happens to a company at one bank leaves the others alone.
    this.all = structuredClone([
      user('ivanova', 'Vesna2026!', {
        fullName: 'Иванова Анна Сергеевна',
        phone: '+79121234589',
        companies: [romashka, ivanovaBusiness, lutik],
        formerPasswords: [
          { hashAlg: 'md5', hashedPassword: saltedHash('Zima2025!', 'md5', 'winter'), salt: 'winter' },
        ],
      }),
      user('petrov', 'Osen2025!', {
        fullName: 'Петров Илья Олегович',
        phone: '+79031112233',
        companies: [romashka],
        passwordExpired: true,
      }),
      user('smirnova', 'Leto2026!', {
        fullName: 'Смирнова Ольга Павловна',
        phone: '+79167654321',
        companies: [romashka],
      }),
      user('orlova', 'Zima2026!', {
        fullName: 'Орлова Вера Андреевна',
        phone: '+79031234501',
        companies: [klever],
      }),
      user('belov', 'Zima2026!', {
        fullName: 'Белов Сергей Иванович',
        phone: '+79031234502',
        companies: [klever],
      }),
      user('egorova', 'Zima2026!', {
        fullName: 'Егорова Дарья Олеговна',
        phone: '+79031234503',
        companies: [klever],
        mayNotSign: true,
      }),
      user('demo', 'Demo2026!', {
        fullName: 'Демидова Мария Олеговна',
        phone: '+79000000000',
        companies: [romashka],
      }),
    ]);
  }

  byLogin(login: string): User | undefined {
    return this.all.find((candidate) => candidate.login === login);
  }

  company(id: string): Company | undefined {
    return this.all.flatMap(({ companies }) => companies).find((company) => company.id === id);
  }

  bySystemName(name: string): User | undefined {
    return this.all.find((candidate) => candidate.systemName === name);
  }
}
