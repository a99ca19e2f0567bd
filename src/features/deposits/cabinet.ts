import { inject } from '@angular/core';
import { DocumentFactoryRegistry } from '@/documents/basic';
import { HistoryLookUps } from '@/history';

/** Registers what the rest of the cabinet needs of this feature. It loads no page. */
export function joinCabinet(): void {
  inject(DocumentFactoryRegistry).addLazy(['request_open_contr'], () =>
    import('./opening/deposit-document-factory').then((m) => m.DepositDocumentFactory),
  );
  const lookUps = () => import('./catalogue/program-look-ups');
  inject(HistoryLookUps).add('depositNameById', () => lookUps().then((m) => m.depositNameById));
  inject(HistoryLookUps).add('depositCurrencyById', () => lookUps().then((m) => m.depositCurrencyById));
}
