import { Refusal } from '../bank.ts';
import type { Bank } from '../bank.ts';
import type { Call } from '../core/area.ts';
import { Documents } from '../core/documents.ts';
import type { DocumentKind } from '../core/documents.ts';
import type { Card } from '../products/accounts.ts';
import { demand, findCard } from './checks.ts';

export const lockReasons = [
  { id: 1, code: 'lost', caption: 'Утрата карты', description: 'Карту можно будет разблокировать' },
  { id: 2, code: 'stolen', caption: 'Кража карты', description: 'Карта блокируется навсегда' },
];

/** A lost card may be found again; a stolen one is blocked for good. The reason is a code or its caption. */
export function block(card: Card, reason: unknown): void {
  const isStolen = reason === 'stolen' || reason === 'Кража карты';
  card.status = isStolen || card.status === 'block' ? 'block' : 'softblock';
}

/** Returns why the card stays blocked. */
export function unblock(card: Card): string | undefined {
  if (card.status === 'block') {
    return 'Карта заблокирована навсегда. Закажите новую.';
  }
  card.status = 'new';
  return undefined;
}

/** The requests that need no signature. */
export function lockingKinds(bank: Bank): Record<string, DocumentKind> {
  const kind = (
    title: string,
    keys: string,
    carryOut: (card: Card, reason: unknown) => string | void,
  ): DocumentKind => ({
    title,
    processing: 0,
    check: (fields, companyId) => {
      demand(fields, keys);
      findCard(bank, companyId, fields['accId']);
    },
    execute: ({ companyId, accId, reason }) => carryOut(findCard(bank, companyId, accId), reason),
  });
  return {
    request_lock_card: kind('Заявление на блокировку карты', 'reason', block),
    request_unlock_card: kind('Заявление на разблокировку карты', 'description', unblock),
  };
}

/** The path of such a request: an empty body asks for its settings, a filled one is carried out before the answer. */
export function carryingOut(docType: string) {
  return ({ bank, company, body }: Call): object => {
    if (Object.keys(body ?? {}).length === 0) {
      return { docSettings: [{ name: 'REQUEST_KEY', value: '0' }] };
    }
    const documents = bank.get(Documents);
    const request = documents.save(company.id, { ...body, docModule: 'qorsafl', docType });
    documents.sign(company.id, request.id);
    documents.send(company.id, request.id);
    if (request.declineInfo) {
      throw new Refusal('6107', request.declineInfo);
    }
    return { docModule: request.docModule, docType, id: request.id };
  };
}
