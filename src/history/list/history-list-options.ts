import type { ContragentType, DocumentIdentity } from '@/documents';
import type { DateRange } from '@/ui/forms';

/** What a list of the history shows, and how. */
export interface HistoryListOptions {
  /** How many months back it begins; planned payments are always there. */
  months?: number;
  /** Another period to begin with. It doesn't move along when another day comes. */
  dateRange: DateRange;
  /** The kinds of documents. */
  docParams: readonly DocumentIdentity[];
  /** Only lines of statements. */
  documentDisable?: boolean;
  /** Only documents. */
  statementDisable?: boolean;
  /** The most operations to show, whatever the filter: those of the newest days. */
  numberEntries?: number;
  /** The same, but those that were made last. */
  limit?: number;

  // Only documents with...
  /** Only payments to a payee whose INN contains this. */
  inn?: string;
  /** Only payments to this account of the payee, or to one of these. */
  tgtAccNumber?: string;
  tgtAccPotentialNumbers?: readonly string[];
  /** Only payments that were made from this template. */
  templateId?: string;
  /** Of the clients' requests, only those with these codes. */
  typeCodes?: readonly string[];
  /** Only payments to a payee of this kind. */
  corrType?: ContragentType;

  // How its filter begins
  /** The active tab, unless it is the first. */
  statusType?: string;
  /** The filter's panel is open. */
  showFilter?: boolean;
  /** False offers "Свой" beside the usual periods. */
  hideCustomRange?: boolean;
  /** A change of the filter is in force only after a second. */
  loadingAfterFilterChanged?: boolean;

  // How it looks
  /** False leaves "Сегодня" and the like out of the days' titles. */
  hasAliasDate?: boolean;
  /** The days' balances count only what the filter lets through. */
  recalculateAmounts?: boolean;
  /** Operations can be selected. */
  hasCheckBox?: boolean;
  withoutFilter?: boolean;
  withoutGroups?: boolean;
  captionForEmptyList?: string;
}
