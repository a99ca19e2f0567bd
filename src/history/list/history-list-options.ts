import type { DocumentIdentity } from '@/documents';
import type { DateRange } from '@/ui/forms';

/** What a list of the history shows, and how. */
export interface HistoryListOptions {
  /** The period to begin with. */
  dateRange: DateRange;
  /** The kinds of documents. */
  docParams: readonly DocumentIdentity[];
  /** Only lines of statements. */
  documentDisable?: boolean;
  /** Only documents. */
  statementDisable?: boolean;
  /** Only the newest so many operations are kept. */
  numberEntries?: number;
  /** So many of them show at most. */
  limit?: number;

  // Only documents with...
  /** ...a payee whose INN contains this. */
  inn?: string;
  /** ...this account of the payee, or one of these. */
  tgtAccNumber?: string;
  tgtAccPotentialNumbers?: readonly string[];
  /** ...this template that they were made from. */
  templateId?: string;
  /** ...these codes, for requests of clients. */
  typeCodes?: readonly string[];

  // How it looks
  /** Operations can be selected. */
  hasCheckBox?: boolean;
  withoutFilter?: boolean;
  withoutGroups?: boolean;
  captionForEmptyList?: string;
}
