import { signal } from '@angular/core';
import type { HistoryTab } from '../filter/history-filter-model';
import type { TransactionHistoryItem } from '../items/transaction-history-item';

/** The two tabs that ask for the user's attention, with how many operations each has. */
export class SignStatusCounterModel {
  readonly StatusType: readonly HistoryTab[] = [
    { Name: 'На подпись', Value: 'not_signed' },
    { Name: 'Отклоненные', Value: 'decline' },
  ];

  private readonly items = signal<readonly TransactionHistoryItem[]>([]);

  get NoSigned(): number {
    return this.count(({ ForSign }) => ForSign);
  }

  get Decline(): number {
    return this.count(({ IsDeclined }) => IsDeclined);
  }

  checkSigned(items: readonly TransactionHistoryItem[] = []): void {
    this.items.set(items);
  }

  count(test: (item: TransactionHistoryItem) => boolean): number {
    return this.items().filter(test).length;
  }
}
