import { effect, inject, untracked } from '@angular/core';
import { SigningService } from '@/signing/flow';
import type { TransactionHistoryItem } from '../../items/transaction-history-item';

/** Gives the operation that shows its signatures, whichever it is, for as long as the calling component lives. */
export function followSigns(shown: () => TransactionHistoryItem | undefined): void {
  const signingService = inject(SigningService);
  const load = (item: TransactionHistoryItem) => {
    if (item.SignStatus !== 'partial_signed' && item.SignStatus !== 'signed') {
      item.setSigns([]);
      return undefined;
    }
    return item.Sign
      ? undefined
      : signingService.getSigns(item.Id).subscribe({
          next: (signs) => item.setSigns(signs),
          error: () => item.setSigns(),
        });
  };
  effect((onCleanup) => {
    const item = shown();
    const running = item && untracked(() => load(item));
    onCleanup(() => running?.unsubscribe());
  });
}
