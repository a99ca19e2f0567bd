import { createHmac, randomBytes } from 'node:crypto';
import qrcode from 'qrcode-generator';
import { Refusal } from '../bank.ts';
import type { Bank } from '../bank.ts';
import type { Call, Routes } from '../core/area.ts';
import { SentCode } from '../core/codes.ts';
import { Documents } from '../core/documents.ts';
import type { DocumentKind } from '../core/documents.ts';
import { Users } from '../core/users.ts';
import type { User } from '../core/users.ts';
import { Notices } from '../push/notices.ts';
import { Certificates } from './certificates.ts';

/** What the bank knows of the key in somebody's phone. */
interface Key {
  userId: string;
  secret: string;
  /** Where notices go, once the phone has registered. */
  pushToken?: string;
  deviceId?: string;
}

/** Something that waits for the word of a key's owner. */
export interface Transaction {
  id: string;
  userId: string;
  text: string;
  /** What is signed with it. */
  documentIds: string[];
  status: 'WAITING' | 'SUCCEEDED' | 'DECLINED';
  confirm(): void;
}

/** The PayControl server: it asks the owners of keys what they want signed. */
export class PayControl {
  /** How a new key is handed over: to the phone with this id, or for a code by SMS. */
  codeType: 'DEVICE_ID' | 'NOTIFY' = 'DEVICE_ID';
  readonly codes = new Map<string, SentCode>();

  private readonly keys = new Map<string, Key>();
  private readonly transactions = new Map<string, Transaction>();
  private lastId = 900_000;
  private readonly notices: Notices;

  constructor(bank: Bank) {
    this.notices = bank.get(Notices);
  }

  keyOf({ login }: User): Key {
    const known = this.keys.get(login);
    const key = known ?? { userId: `pc-${login}`, secret: randomBytes(16).toString('hex') };
    this.keys.set(login, key);
    return key;
  }

  forgetKey({ login }: User): void {
    this.keys.delete(login);
  }

  /** Asks the user on the phone with the key. What still waits for the same documents gives way. */
  ask(user: User, texts: string[], confirm: () => void, documentIds: string[] = []): Transaction {
    const { pushToken } = this.keyOf(user);
    this.withdraw(user, documentIds);
    const transaction = this.open(user, texts, confirm, documentIds);
    if (pushToken) {
      this.notices.send(pushToken, {
        title: 'PayControl',
        body: 'Подтвердите операцию',
        type: 'PAYCONTROL_TRANSACTION',
      });
    }
    return transaction;
  }

  /** Waits for the user's word without telling their phone: its QR code will. */
  open(user: User, texts: string[], confirm: () => void, documentIds: string[] = []): Transaction {
    const { userId } = this.keyOf(user);
    const id = `${++this.lastId}`;
    const text = texts.join('\n');
    const transaction: Transaction = { id, userId, text, documentIds, status: 'WAITING', confirm };
    this.transactions.set(id, transaction);
    return transaction;
  }

  statusOf(user: User, id: string): string {
    return this.find(this.keyOf(user).userId, id).status;
  }

  find(userId: string, id: string): Transaction {
    const transaction = this.transactions.get(id);
    if (transaction?.userId !== userId) {
      throw new Refusal('3201', 'Операция не найдена');
    }
    return transaction;
  }

  /** What the owner's key makes of the transaction's QR code; nothing when the key is gone. */
  offlineCodeOf(transaction: Transaction): string | undefined {
    const key = [...this.keys.values()].find(({ userId }) => userId === transaction.userId);
    const digest = key && createHmac('sha256', key.secret).update(toQrText(transaction)).digest();
    return digest && `${digest.readUInt32BE(0) % 1_000_000}`.padStart(6, '0');
  }

  /** Takes that code; false for any other. */
  confirmOffline(transaction: Transaction, code: string): boolean {
    if (code !== this.offlineCodeOf(transaction) || transaction.status !== 'WAITING') {
      return false;
    }
    this.decide(transaction, true);
    return true;
  }

  /** The key that a phone proves to have. */
  authorise({ userId, secret }: Partial<Key>): Key {
    const key = [...this.keys.values()].find((known) => known.userId === userId && known.secret === secret);
    if (!key) {
      throw new Refusal('3202', 'Ключ PayControl не действует', {}, 403);
    }
    return key;
  }

  waitingFor({ userId }: Key): Transaction[] {
    return [...this.transactions.values()].filter(
      (transaction) => transaction.userId === userId && transaction.status === 'WAITING',
    );
  }

  /** Takes back what waits for any of these documents; false when nothing does. */
  withdraw(user: User, ids: string[]): boolean {
    const isAbout = ({ documentIds }: Transaction) => documentIds.some((id) => ids.includes(id));
    const found = this.waitingFor(this.keyOf(user)).filter(isAbout);
    found.forEach((transaction) => this.decide(transaction, false));
    return found.length > 0;
  }

  /** Takes the word of the key's owner. */
  decide(transaction: Transaction, isConfirmed: boolean): void {
    if (isConfirmed) {
      transaction.confirm();
    }
    transaction.status = isConfirmed ? 'SUCCEEDED' : 'DECLINED';
  }
}

/** What the QR code of a transaction says. */
export function toQrText({ id, userId }: Transaction): string {
  return `paycontrol:${userId}:${id}`;
}

/** The QR code as a GIF in base64. */
export function drawQrCode(transaction: Transaction): string {
  const picture = qrcode(0, 'M');
  picture.addData(toQrText(transaction));
  picture.make();
  return picture.createDataURL(4).split(',')[1];
}

/** Requests to get a key, to renew it and to give it up. */
export function keyRequests(bank: Bank): Record<string, DocumentKind> {
  const request = (what: string, renew: boolean): DocumentKind => ({
    title: `Заявление на ${what} PayControl`,
    working: 'send',
    execute: ({ userLogin }) => {
      const user = bank.get(Users).byLogin(`${userLogin}`)!;
      bank.get(Certificates).withdraw(user, 'PAYCONTROL');
      bank.get(PayControl).forgetKey(user);
      if (renew) {
        bank.get(Certificates).issue(user, 'PAYCONTROL');
      }
    },
  });
  return {
    request_paycontrol_on: request('подключение', true),
    cert_renew_paycontrol: request('перевыпуск', true),
    request_paycontrol_off: request('отключение', false),
  };
}

export const payControl: Routes = {
  // What the app asks the bank

  'POST rest/corp/crypto/certificate/paycontrol/key_info/code_type': (call) => {
    const { bank, user } = call;
    findCertificate(call, call.body.certId);
    const { codeType, codes } = bank.get(PayControl);
    if (codeType === 'NOTIFY') {
      codes.set(
        user.login,
        new SentCode(bank, user.phone, (code) => `Код активации ключа PayControl: ${code}`),
      );
    }
    return { codeType };
  },

  'POST rest/corp/crypto/certificate/paycontrol/key_info': (call) => {
    const { bank, body, user } = call;
    findCertificate(call, body.certId);
    const service = bank.get(PayControl);
    const isRight =
      service.codeType === 'NOTIFY' ? service.codes.get(user.login)?.accept(body.code) : body.code;
    if (!isRight || body.codeType !== service.codeType) {
      throw new Refusal('3203', 'Неверный код активации');
    }
    const { userId, secret } = service.keyOf(user);
    return JSON.stringify({ userId, secret });
  },

  'POST rest/corp/crypto/certificate/paycontrol/decline_transaction': (call) => {
    const { bank, body, user } = call;
    findCertificate(call, body.certId);
    if (!bank.get(PayControl).withdraw(user, [`${body.docId}`])) {
      throw new Refusal('3201', 'Операция не найдена');
    }
  },

  'GET rest/corp/crypto/certificate/paycontrol/free': ({ bank, user }) => {
    const certificate = bank
      .get(Certificates)
      .of(user)
      .find(({ cryptoTypeCode }) => cryptoTypeCode === 'PAYCONTROL');
    return { id: bank.get(PayControl).keyOf(user).deviceId ? undefined : certificate?.id };
  },

  'POST rest/corp/crypto/certificate/paycontrol/update': ({ bank, user }) => {
    bank.get(PayControl).forgetKey(user);
    return { userId: bank.get(PayControl).keyOf(user).userId };
  },

  'GET rest/corp/crypto/certificate/paycontrol/userinfo': (call) => {
    findCertificate(call, call.query.get('id'));
    return { userId: call.bank.get(PayControl).keyOf(call.user).userId };
  },

  'GET rest/corp/crypto/certificate/paycontrol/:id': (call) => {
    const certificate = findCertificate(call, call.params['id']);
    const { deviceId, secret, userId } = call.bank.get(PayControl).keyOf(call.user);
    return {
      ...certificate,
      payControlUserId: userId,
      userId,
      deviceId,
      systemId: 'vornet',
      publicKey: Buffer.from(secret).toString('base64'),
    };
  },

  ...Object.fromEntries(
    Object.entries({
      paycontrol_on: 'request_paycontrol_on',
      paycontrol_off: 'request_paycontrol_off',
      paycontrol_renew: 'cert_renew_paycontrol',
    }).map(([request, docType]) => [
      `POST rest/corp/request/${request}`,
      ({ bank, company, user }: Call) => {
        const fields = { docModule: 'qorsaul', docType, userLogin: user.login };
        return { id: bank.get(Documents).save(company.id, fields).id };
      },
    ]),
  ),

  // What the key in the phone asks the PayControl server

  'POST /bank/pay-control/register': ({ bank, body }) => {
    const { deviceId, pushToken } = body;
    Object.assign(bank.get(PayControl).authorise(body), { deviceId, pushToken });
  },

  'POST /bank/pay-control/transactions': ({ bank, body }) => {
    const service = bank.get(PayControl);
    return service.waitingFor(service.authorise(body)).map(({ id, text }) => ({ id, text }));
  },

  'POST /bank/pay-control/decide': ({ bank, body }) => {
    const service = bank.get(PayControl);
    const transaction = service
      .waitingFor(service.authorise(body))
      .find(({ id }) => id === body.transactionId);
    if (!transaction) {
      throw new Refusal('3201', 'Операция не найдена', {}, 404);
    }
    service.decide(transaction, body.isConfirmed);
  },
};

function findCertificate({ bank, user }: Call, certificateId: unknown) {
  const certificates = bank.get(Certificates).of(user);
  const certificate = certificates.find(
    ({ id, cryptoTypeCode }) => id === `${certificateId}` && cryptoTypeCode === 'PAYCONTROL',
  );
  if (!certificate) {
    throw new Refusal('3101', 'Сертификат не найден');
  }
  return certificate;
}
