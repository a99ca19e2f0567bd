import { inject } from '@angular/core';
import { DocumentKinds } from '@/documents/basic';
import { HistoryLookUps } from '@/history';

export function joinCabinet(): void {
  inject(DocumentKinds).add(
    {
      request_credit_tranche_velk: { page: 'credit/claim/tranche', path: 'ClaimOpenTranche' },
      request_close_cred_velk: { path: 'ClaimEarlyCredit' },
      credit_req_lite: { path: 'CreateCredit' },
      request_open_credit_velk: {},
    },
    () => import('./claims/credit-document-factory').then((m) => m.CreditDocumentFactory),
  );
  const lookUps = () => import('./request/program-look-ups');
  inject(HistoryLookUps).add('creditNameById', () => lookUps().then((m) => m.creditNameById));
  inject(HistoryLookUps).add('creditNameByCode', () => lookUps().then((m) => m.creditNameByCode));
  inject(HistoryLookUps).add('creditPurposesByCodes', () =>
    import('./tranche/credit-purposes').then((m) => m.creditPurposesByCodes),
  );
}
