import type { Area } from '../core/area.ts';
import { firstPayees, payeeDirectory, payeeRecords } from './payee-directory.ts';
import { rating } from './rating.ts';

/** The payees that companies keep, and how reliable they are. */
export const counterparties: Area = {
  routes: [payeeDirectory, rating],
  kinds: () => ({ client_corr: payeeRecords }),
  firstDocuments: firstPayees,
};
