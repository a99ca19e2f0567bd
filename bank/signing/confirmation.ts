import { Refusal } from '../bank.ts';
import type { Call, Routes } from '../core/area.ts';
import { SentCode } from '../core/codes.ts';
import { Documents } from '../core/documents.ts';
import type { Document } from '../core/documents.ts';
import { describeDocument } from './describe-document.ts';

/** The codes that saved documents wait for, by who got the SMS and what it said of which document. */
class Confirmations {
  readonly codes = new Map<string, SentCode>();
}

function toKey({ user }: Call, { id }: Document, purpose: string): string {
  return `${user.login} ${id}\n${purpose}`;
}

/** The short way for a saved document: one confirmation stands for signing and sending. */
export const confirmation: Routes = {
  'GET rest/corp/document/confirmation/request': (call) => {
    const { bank, query, user } = call;
    const document = findUnsent(call, query.get('doc_id'));
    if (bank.get(Documents).kindOf(document.docType).withoutCode) {
      accept(call, document);
      return { type: 'NONE' };
    }
    const purpose = describeDocument(bank, document);
    const code = new SentCode(
      bank,
      user.phone,
      (digits) => `Код подтверждения: ${digits}. ${purpose.replaceAll('\n', ', ')}`,
    );
    bank.get(Confirmations).codes.set(toKey(call, document, purpose), code);
    const attempts = `${code.attemptsLeft}`;
    return {
      type: 'NOTIFY',
      attempts,
      leftAttempts: attempts,
      timeout: `${SentCode.life}`,
      text: 'Введите код из СМС',
    };
  },

  'PUT rest/corp/document/confirmation/check/v2': (call) => {
    const document = findUnsent(call, call.body.docId);
    const purpose = describeDocument(call.bank, document);
    const code = call.bank.get(Confirmations).codes.get(toKey(call, document, purpose));
    if (!code) {
      throw new Refusal('3104', 'Код для этого документа не запрашивался');
    }
    if (!code.accept(call.body.result)) {
      return { success: 'false', message: 'Неверный код', leftAttempts: `${code.attemptsLeft}` };
    }
    accept(call, document);
    return { success: 'true', message: 'Операция подтверждена' };
  },
};

function findUnsent({ bank, company, user }: Call, id: unknown): Document {
  const document = bank.get(Documents).get(company.id, `${id}`);
  if (user.mayNotSend) {
    throw new Refusal('3004', 'Не удается отправить один или более документов в банк');
  }
  if (!['new', 'imported'].includes(document.status)) {
    throw new Refusal('3015', 'Документ уже отправлен');
  }
  if (company.signatures && document.signStatus !== 2) {
    throw new Refusal('3009', 'Документу не хватает подписи');
  }
  return document;
}

function accept({ bank, company }: Call, { id }: Document): void {
  bank.get(Documents).sign(company.id, id);
  bank.get(Documents).send(company.id, id);
}
