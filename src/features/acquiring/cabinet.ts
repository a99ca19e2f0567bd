/*
 * Registers the look-up of acquiring captions; its code is imported only on demand.
 */
import { inject } from '@angular/core';
import { HistoryLookUps } from '@/history';

export function joinCabinet(): void {
  inject(HistoryLookUps).add('acquiringServicesByCodes', () =>
    import('./find-acquiring-services').then((m) => m.findAcquiringServices),
  );
}
