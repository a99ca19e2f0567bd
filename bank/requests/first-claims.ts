/*
 * Returns past documents for companies 1001 and 1002, each dated a number of days back from today.
 * Those on the bank's own forms go through a local helper, which finds the type by its code and
 * turns plain values into key and value pairs; the lock and credit requests go straight to
 * `pastDocument`. Accounts, cards and both companies must exist before this runs, and it also
 * writes the acquiring agreement onto company 1002.
 */
import type { Bank } from '../bank.ts';
import { Organizations } from '../companies/companies.ts';
import { daysAgo, isoDay } from '../core/days.ts';
import type { Document } from '../core/documents.ts';
import { pastDocument } from '../core/past-document.ts';
import { Accounts } from '../products/accounts.ts';
import { RequestTypes } from './request-types.ts';

/** What the companies asked for in the last weeks. It fits their products: a lost card, SMS, an agreement. */
export function firstClaims(bank: Bank): Document[] {
  const { accounts, cards } = bank.get(Accounts);
  // The order of the cards matters: the second is the lost one. Its lock request, eight days old,
  // comes a day before the 3DS request that is declined because of the block.
  const [card, lostCard] = cards;
  const accountOf = (id: string) => accounts.find(({ companyId }) => companyId === id)!.number;
  const request = (companyId: string, code: string, at: Date, values: object, more: object = {}) =>
    pastDocument(bank, companyId, 'client_request', at, {
      typeId: bank.get(RequestTypes).find(code)?.id,
      paramValues: Object.entries(values).map(([key, value]) => ({ key, value })),
      ...more,
    });

  const acquiring = request('1002', 'reqAQR', daysAgo(17, 12, 5), {
    TypeCodeAQR: 'POS,QR',
    Account: accountOf('1002'),
    Comment: 'Москва, ул. Станиславского, д. 12, павильон 3',
    Contact_FIO: 'Иванова Анна Сергеевна',
    Contact_Phone: '79121234589',
    Agree: 'true',
  });
  // The number is built from the request's id, in the same form as when a request is carried out.
  // The agreement is two days younger than the request, 15 days against 17.
  Object.assign(bank.get(Organizations).get('1002')!, {
    acquiringAgreementNumber: `ЭК-${acquiring.id}`,
    acquiringAgreementDate: isoDay(daysAgo(15)),
  });

  return [
    acquiring,
    request(
      '1001',
      'reqSMSinfo',
      daysAgo(21, 10, 40),
      { AccComission: accountOf('1001'), CardNumber: card.cardNumber, Operation: 'ADD' },
      { phones: { PhoneNew: card.smsPhones } },
    ),
    pastDocument(bank, '1001', 'request_lock_card_velk', daysAgo(8, 9, 15), {
      accId: lostCard.id,
      reason: 'Утрата карты',
      lossDatetime: `${isoDay(daysAgo(9))}T19:30:00`,
      description: 'Забыла в такси по дороге из аэропорта',
      phone: '79121234589',
    }),
    request(
      '1001',
      'req3DS',
      daysAgo(7, 15, 20),
      { Operation: 'ADD', CardNumber: lostCard.cardNumber },
      { status: 'decline', declineInfo: 'Карта заблокирована' },
    ),
    pastDocument(bank, '1001', 'request_open_credit_velk', daysAgo(3, 11, 30), {
      amount: 2_500_000,
      currCode: 'RUB',
      creditProductType: 'INVEST',
      creditPeriod: '36',
      creditPurpose: 'Покупка фургона-рефрижератора',
      other: '79121234589',
      agreeRules: true,
      status: 'send',
    }),
  ];
}
