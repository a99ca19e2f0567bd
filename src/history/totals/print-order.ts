import type { TransactionHistoryItem } from '../items/transaction-history-item';

/** Operations as they go on paper: in the order in which they were made. */
export function getPrintItems(
  items: readonly TransactionHistoryItem[],
  direction: 'asc' | 'desc' = 'asc',
): TransactionHistoryItem[] {
  return [...items].sort((a, b) => (a.CreationTime - b.CreationTime) * (direction === 'asc' ? 1 : -1));
}
