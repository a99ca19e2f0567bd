import { inject } from '@angular/core';
import { HistoryLookUps } from '@/history';

/** Registers what the rest of the cabinet needs of this feature. It loads no page. */
export function joinCabinet(): void {
  inject(HistoryLookUps).add('branchByAbsCode', () =>
    import('./data/branch-look-up').then((m) => m.branchByAbsCode),
  );
}
