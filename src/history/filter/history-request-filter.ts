import { DateRange } from '@/ui/forms';
import type { DocumentType } from '@/documents';
import type { ProductBaseModel } from '@/products';

/** What the user has chosen to see. */
export interface HistoryRequestFilter {
  readonly DateRange: DateRange;
  readonly StatusType: string;
  readonly DocType?: DocumentType;
  readonly Search: string;
  /** The chosen products; none when it may be any. */
  readonly Accounts: readonly ProductBaseModel[];
  /** The user wants any amount, whatever the bounds say. */
  readonly IgnoreAmounts: boolean;
  readonly AmountFrom?: number;
  readonly AmountTo?: number;
}

/** Whether two filters let the same through. */
export function isSameFilter(a: HistoryRequestFilter, b: HistoryRequestFilter): boolean {
  return describe(a) === describe(b);
}

function describe({ DateRange: range, Accounts, ...rest }: HistoryRequestFilter): string {
  return JSON.stringify([`${range}`, Accounts.map(({ Id }) => Id), rest]);
}
