import { Answer, Refusal } from '../bank.ts';
import type { Call, Routes } from '../core/area.ts';
import { SentCode } from '../core/codes.ts';
import { Documents } from '../core/documents.ts';
import type { Document } from '../core/documents.ts';
import type { Company, User } from '../core/users.ts';
import { verifySignature } from '../token/tokens.ts';
import { Certificates } from './certificates.ts';
import type { Certificate } from './certificates.ts';
import { describeDocument } from './describe-document.ts';
import { PayControl, drawQrCode } from './pay-control.ts';

interface Signature {
  id: string;
  libId: string;
  subjectName: string;
  certHexSerial: string;
  certSerial: string;
  createStamp: string;
}

/** Who signed what, and the codes that were sent for it, each by who got its SMS and what that said. */
export class Signatures {
  readonly byDocument = new Map<string, Signature[]>();
  readonly codes = new Map<string, SentCode>();
  private lastId = 800_000;

  /** Puts the user's signature on a document. */
  add({ company, user }: Call, document: Document, certificate: Certificate): void {
    const signature = {
      id: `${++this.lastId}`,
      libId: certificate.libId,
      subjectName: certificate.subjectName,
      certHexSerial: certificate.hexSerial,
      certSerial: certificate.serial,
      createStamp: new Date().toISOString(),
    };
    this.byDocument.set(document.id, [...this.of(document.id), signature]);
    countSigners(company, document, [...(document.signedBy ?? []), user.login]);
  }

  of(documentId: string): Signature[] {
    return this.byDocument.get(documentId) ?? [];
  }
}

/** The devices that a user with such a certificate has. */
const otpTokens = [
  { id: '1', serial: '20-771' },
  { id: '2', serial: '20-772' },
];

export const signatures: Routes = {
  'POST rest/corp/document/sign/v2': (call) => {
    const { bank, body, company, user } = call;
    const certificate = bank
      .get(Certificates)
      .of(user)
      .find(({ id }) => id === `${body.certId}`);
    if (!certificate) {
      throw new Refusal('3101', 'Сертификат не найден');
    }
    const documents = findDocuments(call);
    const read = () => documents.map(({ id }) => bank.get(Documents).get(company.id, id));
    const describe = () => read().map((one) => describeDocument(bank, one));
    const texts = describe();
    const sign = () => {
      if (describe().join() !== texts.join()) {
        throw new Refusal('3105', 'Документ изменился. Начните подпись заново.');
      }
      // The user may have signed them in another way since they were asked.
      read().forEach((one) => checkUnsigned(one, user));
      read().forEach((one) => bank.get(Signatures).add(call, one, certificate));
    };
    if (certificate.deviceId) {
      throw new Refusal('3303', 'Этим сертификатом подписывают только на устройстве');
    }
    if (certificate.cryptoTypeCode === 'PAYCONTROL') {
      return withPayControl(call, documents, texts, sign);
    }
    const answer = withCode(call, `sign ${documents.map(({ id }) => id).join()}`, texts.join('\n'), sign);
    return certificate.cryptoTypeCode === 'OTP_TOKEN' ? { tokens: otpTokens, ...answer } : answer;
  },

  'GET rest/corp/document/signature': ({ bank, company, query }) => {
    const { id } = bank.get(Documents).get(company.id, query.get('doc_id') ?? '');
    return { signature: bank.get(Signatures).of(id) };
  },

  'POST rest/corp/document/signature/delete': (call) => {
    const { bank, body, company, query } = call;
    const signatures = bank.get(Signatures);
    const document = bank.get(Documents).get(company.id, `${body.id}`);
    const signature = signatures.of(document.id).find(({ id }) => id === query.get('sign_id'));
    const certificate = bank
      .get(Certificates)
      .of(call.user)
      .find(({ serial }) => serial === signature?.certSerial);
    // Nobody takes back what a colleague has signed.
    if (document.status !== 'new' || !certificate) {
      throw new Refusal('3103', 'Подпись удалить нельзя');
    }
    const remove = () => {
      const remaining = signatures.of(document.id).filter((other) => other !== signature);
      signatures.byDocument.set(document.id, remaining);
      const signers = document.signedBy?.filter((login) => login !== call.user.login);
      countSigners(company, document, signers ?? []);
    };
    if (!body.signedData) {
      const purpose = `Удаление подписи, ${describeDocument(bank, document)}`;
      return certificate.cryptoTypeCode === 'PAYCONTROL'
        ? withPayControl(call, [document], [purpose], remove)
        : withCode(call, `delete ${document.id}`, purpose, remove);
    }
    verifySignature(call, document);
    remove();
    return { id: document.id };
  },

  // The app asks for this only where its settings name the address.
  'GET rest/corp/document/signature/allowed': ({ bank, user }) => {
    const valid = bank
      .get(Certificates)
      .of(user)
      .filter(({ validTo }) => new Date(validTo) > new Date());
    return { docs: { certIds: valid.map(({ id }) => Number(id)) } };
  },

  'GET rest/corp/crypto/transaction/paycontrol/status': ({ bank, query, user }) => ({
    status: bank.get(PayControl).statusOf(user, query.get('id') ?? ''),
  }),
};

/** The documents that the request names, if they are of the kind that it names. */
function findDocuments({ bank, body, company, user }: Call): Document[] {
  const ids: string[] = body.docIds ?? [body.docId];
  const documents = ids.map((id) => bank.get(Documents).get(company.id, `${id}`));
  if (documents.some(({ docModule, docType }) => docModule !== body.docModule || docType !== body.docType)) {
    throw new Refusal('3014', 'Документ не найден');
  }
  documents.forEach((one) => checkUnsigned(one, user));
  return documents;
}

/** Nobody signs a document twice, or one that needs no more signatures. */
export function checkUnsigned({ signStatus, signedBy }: Document, { login }: User): void {
  if (signStatus === 2 || signedBy?.includes(login)) {
    throw new Refusal('3102', 'Документ уже подписан');
  }
}

/** A document is signed once as many people have signed it as its company wants. */
function countSigners({ signatures = 1 }: Company, document: Document, signers: string[]): void {
  document.signedBy = signers;
  document.signStatus = signers.length < signatures ? Math.min(signers.length, 1) : 2;
}

/** The first request asks the user in PayControl; a later one may bring the code for its QR code. */
function withPayControl(
  { bank, body, user }: Call,
  documents: Document[],
  texts: string[],
  act: () => void,
): object {
  const service = bank.get(PayControl);
  if (!body.inputCode) {
    const ids = documents.map(({ id }) => id);
    const transaction = service.ask(user, texts, act, ids);
    return {
      signed: {},
      transactions: [{ id: transaction.id, documentId: ids[0], qrCode: drawQrCode(transaction) }],
    };
  }
  const transaction = service.find(service.keyOf(user).userId, `${body.actionId}`);
  return service.confirmOffline(transaction, `${body.inputCode}`)
    ? { signed: { [transaction.id]: 'true' } }
    : new Answer(200, { signed: {} }, { 'Need-ValidKey': 'true' });
}

/** The first request makes the bank send a code, the next ones bring it. It serves only its receiver, and what its SMS said. */
function withCode({ bank, body, user }: Call, name: string, purpose: string, act: () => void): object {
  const { codes } = bank.get(Signatures);
  const key = `${user.login} ${name}\n${purpose}`;
  if (!body.inputCode) {
    codes.set(
      key,
      new SentCode(bank, user.phone, (code) => `Код для подписи: ${code}. ${purpose.replaceAll('\n', ', ')}`),
    );
    return { signed: {} };
  }
  const code = codes.get(key);
  if (!code?.attemptsLeft) {
    throw new Refusal('3104', 'Код больше не действует. Начните подпись заново.');
  }
  if (!code.accept(`${body.inputCode}`)) {
    return new Answer(200, { signed: {} }, { 'Need-ValidKey': 'true' });
  }
  act();
  return { signed: { [name]: 'true' } };
}
