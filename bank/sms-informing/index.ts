/*
 * Answers for the SMS service of an account: a public tariff page, one account that starts out
 * connected, and the reqACCsms request that switches the service on or off. Both steps of the
 * request go through objection, which compares the wanted operation with the account's informing
 * field. That field holds the state: an object with phones means connected, undefined means not.
 */
import { Answer, Refusal } from '../bank.ts';
import type { Bank } from '../bank.ts';
import type { Area } from '../core/area.ts';
import type { ClientRequest } from '../core/client-requests.ts';
import { Accounts } from '../products/accounts.ts';

const accountOf = (bank: Bank, { companyId, values }: ClientRequest) =>
  bank.get(Accounts).find(companyId, values['Account'] ?? '');

/** Why the request doesn't fit the account as it is now. */
function objection(bank: Bank, request: ClientRequest): string | undefined {
  const isConnected = !!accountOf(bank, request).informing;
  // True when there is nothing to change: connected and asked to ADD, or not connected and asked
  // for anything else.
  if (isConnected === (request.values['Operation'] === 'ADD')) {
    return `СМС-информирование по счету ${isConnected ? 'уже' : 'не'} подключено`;
  }
  return undefined;
}

/** SMS about what moves on an account. */
export const smsInforming: Area = {
  routes: {
    'GET public/tariffs': () =>
      new Answer(200, '<h1>Тарифы</h1><p>СМС-информирование по счету: 199 ₽ в месяц за номер.</p>', {
        'Content-Type': 'text/html; charset=utf-8',
      }),
  },

  firstProducts: (bank) => {
    const account = bank.get(Accounts).accounts.find(({ companyId }) => companyId === '1002');
    // An old record: the bank keeps its phone without the 7.
    if (account) {
      account.informing = { phones: ['9121234589'], feeAccount: account.number };
    }
  },

  clientRequests: (bank) => ({
    reqACCsms: {
      check: (request) => {
        const reason = objection(bank, request);
        if (reason) {
          throw new Refusal('5105', reason);
        }
      },
      execute: (request) => {
        const isOff = request.values['Operation'] === 'DEL';
        const phones = request.phones['Phone'] ?? [];
        // 79121234589 passes, while 9121234589 without the 7 doesn't.
        const arePhonesGood =
          phones.length >= 1 && phones.length <= 3 && phones.every((phone) => /^7\d{10}$/.test(phone));
        // The account is compared again, since it may have changed after check. Any reason leaves
        // it untouched, and the phones don't matter when the service is switched off.
        const reason =
          objection(bank, request) ??
          (isOff || arePhonesGood ? undefined : 'Укажите от одного до трех номеров');
        if (!reason) {
          const feeAccount = request.values['AccComission'] ?? '';
          accountOf(bank, request).informing = isOff ? undefined : { phones, feeAccount };
        }
        return reason;
      },
    },
  }),
};
