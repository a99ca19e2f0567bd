import { inject } from '@angular/core';
import { DocumentFactoryRegistry } from '@/documents/basic';

export function joinCabinet(): void {
  inject(DocumentFactoryRegistry).addLazy(
    [
      'request_lock_card_velk',
      'request_unlock_card_velk',
      'request_open_card_velk',
      'request_change_limit_velk',
    ],
    () => import('./claims/card-claim-documents').then((m) => m.CardRequestDocumentFactory),
  );
}
