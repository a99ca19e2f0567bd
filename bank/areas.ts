import { accounts } from './accounts/index.ts';
import { appSettings } from './app-settings/index.ts';
import { cards } from './cards/index.ts';
import { chat } from './chat/index.ts';
import { companies } from './companies/index.ts';
import type { Area } from './core/area.ts';
import { counterparties } from './counterparties/index.ts';
import { credits } from './credits/index.ts';
import { currencyControl } from './currency-control/index.ts';
import { currency } from './currency/index.ts';
import { deposits } from './deposits/index.ts';
import { dictionaries } from './dictionaries/index.ts';
import { documents } from './documents/index.ts';
import { enquiries } from './enquiries/index.ts';
import { identity } from './identity/index.ts';
import { mail } from './mail/index.ts';
import { offers } from './offers/index.ts';
import { offices } from './offices/index.ts';
import { orders } from './orders/index.ts';
import { payments } from './payments/index.ts';
import { products } from './products/index.ts';
import { push } from './push/index.ts';
import { requests } from './requests/index.ts';
import { salary } from './salary/index.ts';
import { session } from './session/index.ts';
import { signing } from './signing/index.ts';
import { smsInforming } from './sms-informing/index.ts';
import { statements } from './statements/index.ts';
import { tariffs } from './tariffs/index.ts';
import { templates } from './templates/index.ts';
import { token } from './token/index.ts';

/** Everything the bank does, a folder each. */
export const areas: Area[] = [
  appSettings,
  session,
  identity,
  companies,
  dictionaries,
  products,
  documents,
  signing,
  statements,
  payments,
  tariffs,
  enquiries,
  counterparties,
  templates,
  push,
  requests,
  orders,
  accounts,
  cards,
  deposits,
  credits,
  currency,
  currencyControl,
  salary,
  mail,
  smsInforming,
  offers,
  chat,
  offices,
  token,
];
