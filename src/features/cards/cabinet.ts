/*
 * Registers four kinds of card claim with their paths, all served by one lazily imported factory.
 * It needs an injection context.
 */
import { inject } from '@angular/core';
import { DocumentKinds } from '@/documents/basic';

export function joinCabinet(): void {
  inject(DocumentKinds).add(
    {
      request_lock_card_velk: { path: 'BlockCardRequest' },
      request_unlock_card_velk: { path: 'UnblockCardRequest' },
      request_open_card_velk: { path: 'RequestOpenCard' },
      request_change_limit_velk: { path: 'ChangeLimitsVelk' },
    },
    () => import('./claims/card-claim-documents').then((m) => m.CardRequestDocumentFactory),
  );
}
