/*
 * Registers deposits with the cabinet: the kind of document that opens one, and two look-ups for
 * the history, whose code is loaded only when it is called for.
 */
import { inject } from '@angular/core';
import { DocumentKinds } from '@/documents/basic';
import { HistoryLookUps } from '@/history';

/**
 * Has to run in an injection context, because it calls inject() itself.
 */
export function joinCabinet(): void {
  inject(DocumentKinds).add({ request_open_contr: { path: 'CreateDeposit' } }, () =>
    import('./opening/deposit-document-factory').then((m) => m.DepositDocumentFactory),
  );
  const lookUps = () => import('./catalogue/program-look-ups');
  inject(HistoryLookUps).add('depositNameById', () => lookUps().then((m) => m.depositNameById));
  inject(HistoryLookUps).add('depositCurrencyById', () => lookUps().then((m) => m.depositCurrencyById));
}
