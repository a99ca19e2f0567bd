import type { DocumentType } from '@/documents';

/** What the company sends to currency control. */
export const applicationKinds: readonly DocumentType[] = [
  'dealpass_contr_181',
  'dealpass_cred_181',
  'dealpass_close_181',
  'dealpass_renew_181',
  'inq_curr_181',
  'doc_transit_pay_doc',
  'inq_conf_181',
];

/**
 * All kinds that the list shows: those with a form, the bank's notices, and an older kind of change that has no form
 * here.
 */
export const currencyControlKinds: readonly DocumentType[] = [
  ...applicationKinds,
  'transfer_to_transit',
  'receipt_non_residents',
  'dealpass_change_181',
];
