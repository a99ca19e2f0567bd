import { Refusal } from '../bank.ts';
import type { Bank } from '../bank.ts';
import type { DocumentKind, Fields } from '../core/documents.ts';
import { Attachments } from '../documents/attachments.ts';
import { Accounts } from '../products/accounts.ts';
import type { Card } from '../products/accounts.ts';
import { demand, findCard } from './checks.ts';
import { issueCard } from './issuing.ts';
import { CardLimits } from './limits.ts';
import { block, unblock } from './locking.ts';

export const cardPrograms = [
  {
    id: '153010',
    caption: 'Бизнес-карта МИР',
    description: "['Выпуск бесплатно', 'Обслуживание <b>190 ₽</b> в месяц', 'Наличные до 100 000 ₽ в день']",
  },
  {
    id: '153011',
    caption: 'Бизнес-карта МИР Премиум',
    description: 'Доставка в любое отделение\nКешбэк 1% на покупки\nОбслуживание <b>590 ₽</b> в месяц',
  },
];

const holderKeys =
  'employeeFirstname employeeLastname employeeBirthdate employeeDocname employeeDocnum employeePhone regAddress cardSign secretWord';
const nonresidentKeys =
  'migCard nonresidentDocname nonresidentDocnum nonresidentDocdateStart nonresidentDocdateEnd';

export function cardKinds(bank: Bank): Record<string, DocumentKind> {
  const accounts = bank.get(Accounts);
  const limits = bank.get(CardLimits);
  const aboutCard = (
    title: string,
    keys: string,
    carryOut: (card: Card, fields: Fields) => string | void,
  ): DocumentKind => ({
    title,
    working: 'send',
    check: (fields) => demand(fields, keys),
    complete: ({ accId }, companyId) => {
      const { cardNumber, cardHolder } = findCard(bank, companyId, accId);
      return { cardNumber, cardCheckValue: cardHolder };
    },
    execute: (document) => carryOut(findCard(bank, document.companyId, document['accId']), document),
  });

  return {
    request_lock_card_velk: aboutCard(
      'Заявление на блокировку карты',
      'reason lossDatetime description phone',
      (card, { reason }) => block(card, reason),
    ),
    request_unlock_card_velk: aboutCard('Заявление на разблокировку карты', 'reasonCode', unblock),
    request_change_limit_velk: {
      ...aboutCard('Заявление на изменение лимита карты', 'cardLimits', (_card, fields) => {
        const [limit, value] = limits.readChange(fields);
        limit.value = value;
      }),
      check: (fields) => {
        demand(fields, 'cardLimits');
        limits.readChange(fields);
      },
    },
    request_open_card_velk: {
      title: 'Заявление на выпуск карты',
      working: 'send',
      check: (fields) => {
        demand(
          fields,
          fields['employeeResident'] === 'true' ? holderKeys : `${holderKeys} ${nonresidentKeys}`,
        );
        if (!cardPrograms.some(({ id }) => id === fields['progCardId'])) {
          throw new Refusal('6105', 'Банк не выпускает такую карту');
        }
      },
      complete: ({ accId, progCardId }, companyId) => ({
        accNumber: accounts.find(companyId, `${accId}`).number,
        progCaption: cardPrograms.find(({ id }) => id === progCardId)?.caption,
      }),
      execute: ({ id, companyId, accNumber, cardSign, agreeOpenCardAcc }) => {
        if (!bank.get(Attachments).of(id).length) {
          return 'Не приложен скан документа';
        }
        issueCard(bank, {
          companyId,
          number:
            agreeOpenCardAcc === 'true'
              ? accounts.open(companyId, 'Счет бизнес-карт', 0, { type: '7' }).number
              : `${accNumber}`,
          info: 'Бизнес-карта',
          cardTypeCaption: 'МИР',
          cardHolder: `${cardSign}`.toUpperCase(),
        });
        return undefined;
      },
    },
  };
}
