import { inject } from '@angular/core';
import { DocumentFactoryRegistry } from '@/documents/basic';
import { HistoryLookUps } from '@/history';

export function joinCabinet(): void {
  inject(DocumentFactoryRegistry).addLazy(['request_open_contr'], () =>
    import('./opening/deposit-document-factory').then((m) => m.DepositDocumentFactory),
  );
  const lookUps = () => import('./catalogue/program-look-ups');
  inject(HistoryLookUps).add('depositNameById', () => lookUps().then((m) => m.depositNameById));
  inject(HistoryLookUps).add('depositCurrencyById', () => lookUps().then((m) => m.depositCurrencyById));
}
