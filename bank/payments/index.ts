/*
 * Connects payment orders to the bank: one path saves an ordinary order, the other takes the kind
 * from its path, and both use `savingWithTemplates`.
 */
import type { Area } from '../core/area.ts';
import { savingWithTemplates } from '../templates/saving-with-templates.ts';
import { firstDocuments } from './first-documents.ts';
import { paymentOrders } from './payment-orders.ts';

/** Payment orders in rubles. */
export const payments: Area = {
  routes: {
    'POST rest/corp/velk/document/create': savingWithTemplates('doc_platpor'),
    'POST rest/corp/velk/document/create/:kind': (call) => savingWithTemplates(call.params['kind'])(call),
  },
  kinds: (bank) => ({ doc_platpor: paymentOrders(bank) }),
  firstDocuments,
};
