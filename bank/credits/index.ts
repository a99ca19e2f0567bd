/*
 * Ties the credit part of the bank together: each POST route saves a document under a type name,
 * and `kinds` holds the rules for it under the same name. The dictionaries serve the lists of
 * programs, groups and purposes.
 */
import type { Area } from '../core/area.ts';
import { saving } from '../core/saving.ts';
import { creditRequests, earlyRepayments, trancheClaims } from './claims.ts';
import { firstDocuments } from './first-documents.ts';
import { programGroups, programs, purposes } from './programs.ts';

/** The credits on offer, tranches and early repayment. */
export const credits: Area = {
  routes: {
    'GET rest/corp/velk/request/open_credit/info/setup': ({ company }) => creditRequests.setup?.(company.id),
    'POST rest/corp/velk/request/open_credit': saving('request_open_credit_velk'),
    'POST rest/corp/open_credit': saving('request_open_credit_velk'),
    'POST rest/corp/velk/request/credit_tranche': saving('request_credit_tranche_velk'),
    'POST rest/corp/velk/request/close_credit': saving('request_close_cred_velk'),
  },
  dictionaries: {
    credit_type: () => programs,
    credit_type_group: () => programGroups,
    credit_purpose: () => purposes,
  },
  // The keys repeat the names given to `saving` above, so they have to be renamed together; two of
  // the routes share request_open_credit_velk.
  kinds: (bank) => ({
    request_open_credit_velk: creditRequests,
    request_credit_tranche_velk: trancheClaims(bank),
    request_close_cred_velk: earlyRepayments(bank),
  }),
  firstDocuments,
};
