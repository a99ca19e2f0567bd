import { Refusal } from '../bank.ts';
import type { Bank } from '../bank.ts';
import type { Fields } from '../core/documents.ts';
import { Accounts } from '../products/accounts.ts';
import type { Card } from '../products/accounts.ts';

/** A company's card by its id or its number. */
export function findCard(bank: Bank, companyId: string, key: unknown): Card {
  const card = bank
    .get(Accounts)
    .cards.find((card) => card.companyId === companyId && [card.id, card.cardNumber].includes(`${key}`));
  if (!card) {
    throw new Refusal('6101', 'Карта не найдена');
  }
  return card;
}

/** Refuses a request that lacks the company's consent or one of these keys, which blanks part. */
export function demand(fields: Fields, keys: string): void {
  const missing = keys.split(' ').find((key) => !fields[key]);
  if (missing) {
    throw new Refusal('6102', `Не заполнено поле ${missing}`);
  }
  if (!['true', '1'].includes(`${fields['agreeRules']}`)) {
    throw new Refusal('6104', 'Нет согласия с условиями банка');
  }
}
