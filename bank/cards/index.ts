import { asSent } from '../bank.ts';
import type { Area } from '../core/area.ts';
import { saving } from '../core/saving.ts';
import { findCard } from './checks.ts';
import { cardKinds, cardPrograms } from './claims.ts';
import { cardInforming } from './informing.ts';
import { issueKind, issuePrograms } from './issuing.ts';
import { CardLimits, limitKinds, limitPeriods, limitTypes } from './limits.ts';
import { carryingOut, lockReasons, lockingKinds } from './locking.ts';
import { cardStatement } from './statement.ts';

const consent = { name: 'AGREE_RULES/ENABLED', value: '1' };

/** Blocking, limits, SMS, statements and new cards. */
export const cards: Area = {
  routes: {
    'GET rest/corp/velk/request/lock_card_ul/info': () => [
      consent,
      { name: 'AGREE_RULES/URL', value: 'https://vornet.example/cards/blocking' },
    ],
    'POST rest/corp/velk/request/lock_card_ul': saving('request_lock_card_velk'),
    'POST rest/corp/velk/request_unlock_card_ul': saving('request_unlock_card_velk'),
    'GET rest/corp/velk/card/limits': ({ bank, company, query }) => ({
      cardLimits: asSent(bank.get(CardLimits).records(findCard(bank, company.id, query.get('cardId')).id)),
    }),
    'GET rest/corp/velk/request/change_limit/info/setup': () => ({
      docSettings: [
        { ...consent, value: 'true' },
        { name: 'AGREE_RULES/TEXT', value: 'С условиями изменения лимитов согласен' },
      ],
    }),
    'POST rest/corp/velk/request/change_limit': saving('request_change_limit_velk'),
    'GET rest/corp/velk/request_open_card_ul/info': () => ({ docSettings: [consent] }),
    'POST rest/corp/velk/request_open_card_ul': saving('request_open_card_velk'),
    'POST rest/corp/request/process/lock_card_request': carryingOut('request_lock_card'),
    'POST rest/corp/request/process/unlock_card_request': carryingOut('request_unlock_card'),
    'POST rest/corp/request/process/fl_request_open_card': saving('fl_request_open_card'),
    'POST rest/corp/request/process/fl_request_open_addit_card': saving('fl_request_open_addit_card'),
    'GET rest/corp/velk/card/statement': (call) => ({ corpCardStatement: asSent(cardStatement(call)) }),
  },
  dictionaries: {
    limit_kind: () => limitKinds,
    limit_period: () => limitPeriods,
    limit_type: () => limitTypes,
    prog_card_ul: () => cardPrograms,
    progcard: () => issuePrograms,
    lock_card_reasons: () => lockReasons,
  },
  kinds: (bank) => ({
    ...cardKinds(bank),
    ...lockingKinds(bank),
    fl_request_open_card: issueKind(bank, false),
    fl_request_open_addit_card: issueKind(bank, true),
  }),
  clientRequests: (bank) => ({
    reqSMSinfo: cardInforming(bank),
    req3DS: {
      check: ({ companyId, values }) => void findCard(bank, companyId, values['CardNumber']),
      execute: ({ companyId, values }) => {
        findCard(bank, companyId, values['CardNumber']).is3dsecure = values['Operation'] === 'ADD';
      },
    },
  }),
};
