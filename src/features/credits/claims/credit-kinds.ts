import type { DocumentType } from '@/documents';

/** The documents that concern credits. */
export const creditKinds: readonly DocumentType[] = [
  'request_close_cred_velk',
  'request_credit_tranche_velk',
  'request_open_credit_velk',
  'credit_req_lite',
];
