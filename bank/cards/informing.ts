import type { Bank } from '../bank.ts';
import type { RequestHandling } from '../core/client-requests.ts';
import { findCard } from './checks.ts';

/** SMS about a card: they are on while it has a phone. */
export function cardInforming(bank: Bank): RequestHandling {
  return {
    check: ({ companyId, values }) => void findCard(bank, companyId, values['CardNumber']),
    execute: ({ companyId, values, phones: { PhoneOld: old = [], PhoneNew: added = [] } }) => {
      const card = findCard(bank, companyId, values['CardNumber']);
      const had = card.smsPhones ?? [];
      const phones = [...new Set([...had.filter((phone) => !old.includes(phone)), ...added])];
      if (old.some((phone) => !had.includes(phone))) {
        return 'Этот номер не подключен к карте';
      }
      const lacksPhone = values['Operation'] !== 'DEL' && added.length === 0;
      if (lacksPhone || phones.length > 3 || added.some((phone) => !/^7\d{10}$/.test(phone))) {
        return 'Укажите от одного до трех номеров';
      }
      card.smsPhones = phones;
      return undefined;
    },
  };
}
