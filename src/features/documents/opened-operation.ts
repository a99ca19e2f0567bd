import { inject } from '@angular/core';
import { Router } from '@angular/router';
import { TransactionHistoryItem } from '@/history';

/** The operation that the user has just tapped in a list, for the page that opens. After a reload there is none. */
export function getOpenedOperation(): TransactionHistoryItem | undefined {
  const tapped = inject(Router).currentNavigation()?.extras.info;
  return tapped instanceof TransactionHistoryItem ? tapped : undefined;
}
