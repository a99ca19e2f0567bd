import type { Area } from '../core/area.ts';
import { minimumBalanceRoutes, minimumBalanceTerms } from './minimum-balance.ts';
import { accountPrograms, openingKind, openingRoutes } from './opening.ts';
import { smsApplicationKind, smsRoutes } from './sms-subscriptions.ts';

/** What can be done with an account: opening one, keeping a minimum balance on it, getting SMS about it. */
export const accounts: Area = {
  routes: [openingRoutes, minimumBalanceRoutes, smsRoutes],
  dictionaries: { prog_acc: () => accountPrograms, ...minimumBalanceTerms },
  kinds: (bank) => ({ request_open_acc: openingKind(bank), doc_sms_inform: smsApplicationKind(bank) }),
};
