import { inject } from '@angular/core';
import { HistoryLookUps } from '@/history';

export function joinCabinet(): void {
  inject(HistoryLookUps).add('branchByAbsCode', () =>
    import('./data/branch-look-up').then((m) => m.branchByAbsCode),
  );
}
