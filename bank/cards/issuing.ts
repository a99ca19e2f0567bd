import { Refusal } from '../bank.ts';
import type { Bank } from '../bank.ts';
import { branches } from '../core/banks.ts';
import type { DocumentKind, Fields } from '../core/documents.ts';
import { Accounts } from '../products/accounts.ts';
import type { Card } from '../products/accounts.ts';
import { demand } from './checks.ts';

const rubles = {
  currCode: '810',
  currIsoCode: 'RUR',
  commissionCurrCode: '810',
  commissionCurrIsoCode: 'RUR',
};

/** The programs whose cards are issued step by step, and confirmed with a code. */
export const issuePrograms = [
  {
    id: 71,
    caption: 'Карта для расходов',
    cardTypeCaption: 'МИР',
    openAmount: '500.00',
    urgentAmount: '1000.00',
  },
  {
    id: 72,
    caption: 'Карта для поездок',
    cardTypeCaption: 'Visa Gold',
    openAmount: '3000.00',
    urgentAmount: '1500.00',
  },
  {
    id: 73,
    caption: 'Виртуальная карта',
    cardTypeCaption: 'Mastercard',
    openAmount: '0.00',
    virtualCard: 'true',
  },
].map((program) => ({ ...program, ...rubles, code: `CARD_${program.id}`, validMonth: '36' }));

type NewCard = Pick<Card, 'companyId' | 'number' | 'info' | 'cardTypeCaption' | 'cardHolder'>;

/** Issues a card that is good for three years. */
export function issueCard(bank: Bank, card: NewCard): void {
  const { cards } = bank.get(Accounts);
  const serial = `${3001 + cards.length}`;
  cards.push({
    ...card,
    id: serial,
    currency: 'RUR',
    status: 'new',
    cardNumber: `220070******${serial}`,
    expire: `12${(new Date().getFullYear() + 3) % 100}`,
  });
}

/** The request for a card; an additional one needs a card on its account already. */
export function issueKind(bank: Bank, isAdditional: boolean): DocumentKind {
  const accounts = bank.get(Accounts);
  const firstCardOf = (number: string) => accounts.cards.find((card) => card.number === number);
  return {
    title: `Заявление на выпуск ${isAdditional ? 'дополнительной ' : ''}карты`,
    working: 'send',
    check: (fields, companyId) => {
      demand(
        fields,
        `secretWord ${'virtualCard' in programOf(fields) ? 'corrAccId limitCode' : 'giveBranchCode accNumber'}`,
      );
      const branch = fields['giveBranchCode'];
      if (branch && !branches.some(({ absCode }) => absCode === branch)) {
        throw new Refusal('6106', 'Отделение не найдено');
      }
      const { number } = accounts.find(companyId, `${fields['accId']}`);
      if (isAdditional && !firstCardOf(number)) {
        throw new Refusal('6106', 'У счета нет основной карты');
      }
    },
    execute: (document) => {
      const { caption, cardTypeCaption } = programOf(document);
      const { companyId, number } = accounts.find(document.companyId, `${document['accId']}`);
      const cardHolder = `${document['cardSign'] ?? firstCardOf(number)?.cardHolder ?? ''}`.toUpperCase();
      issueCard(bank, { companyId, number, info: caption, cardTypeCaption, cardHolder });
    },
  };
}

function programOf(fields: Fields) {
  const program = issuePrograms.find(({ id }) => `${id}` === `${fields['progCardId']}`);
  if (!program) {
    throw new Refusal('6105', 'Банк не выпускает такую карту');
  }
  return program;
}
