import { inject } from '@angular/core';
import { DocumentFactoryRegistry } from '@/documents/basic';
import { HistoryLookUps } from '@/history';
import { creditKinds } from './claims/credit-kinds';

export function joinCabinet(): void {
  inject(DocumentFactoryRegistry).addLazy(creditKinds, () =>
    import('./claims/credit-document-factory').then((m) => m.CreditDocumentFactory),
  );
  const lookUps = () => import('./request/program-look-ups');
  inject(HistoryLookUps).add('creditNameById', () => lookUps().then((m) => m.creditNameById));
  inject(HistoryLookUps).add('creditNameByCode', () => lookUps().then((m) => m.creditNameByCode));
  inject(HistoryLookUps).add('creditPurposesByCodes', () =>
    import('./tranche/credit-purposes').then((m) => m.creditPurposesByCodes),
  );
}
