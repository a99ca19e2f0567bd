/*
 * Gathers the currency part of the bank into one area: its routes, a dictionary, the document
 * kinds and the first documents. A route saves under a document type, and the kind registered
 * under the same key then checks, completes and executes it, so the two spellings must agree.
 */
import type { Area } from '../core/area.ts';
import { saving } from '../core/saving.ts';
import { savingWithTemplates } from '../templates/saving-with-templates.ts';
import { firstBeneficiaries } from './beneficiaries.ts';
import { exchangeOrders } from './exchange-orders.ts';
import { firstOrders } from './first-orders.ts';
import { paymentRequests } from './payment-requests.ts';
import { quotes } from './quotes.ts';
import { currencyTransfers } from './transfers.ts';

/** Until when a transfer goes out on the same day, Moscow time. */
const cutOffTimes = [
  { currCode: '840', currName: 'USD', sendTime: '16:00' },
  { currCode: '978', currName: 'EUR', sendTime: '14:30' },
];

/** Payments in other currencies, their exchange, and payment requests. */
export const currency: Area = {
  routes: [
    {
      'POST rest/corp/curr/transfer': savingWithTemplates('doc_platpor_curr'),
      'POST rest/corp/curr/buy': saving('doc_currbuy'),
      'POST rest/corp/curr/sell': saving('doc_currsell'),
      'POST rest/corp/document/create/payment_req_out': saving('doc_payment_request_outgoing'),
    },
    quotes,
  ],
  dictionaries: {
    // Looks up by the numeric code: 840 gives one row, and an unknown or absent code gives an
    // empty list.
    curr_time_pay: ({ query }) => cutOffTimes.filter(({ currCode }) => currCode === query.get('code')),
  },
  kinds: (bank) => ({
    doc_platpor_curr: currencyTransfers(bank),
    doc_currbuy: exchangeOrders(bank, 'buy'),
    doc_currsell: exchangeOrders(bank, 'sell'),
    doc_payment_request_outgoing: paymentRequests(bank),
  }),
  // The first orders ask Documents for their kinds, so the kinds above have to be registered
  // before this is called.
  firstDocuments: (bank) => [...firstBeneficiaries(bank), ...firstOrders(bank)],
};
