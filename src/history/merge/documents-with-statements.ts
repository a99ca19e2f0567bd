import type { ProductBaseModel } from '@/products';
import type { DateRange } from '@/ui/forms';
import type { AccountStatement } from '../statements/account-statement';
import type { DocumentListModel } from './document-list-model';
import { mergeItems } from './merge-items';
import type { HistoryMergeItem } from './history-merge-item';

interface HistorySources {
  lists?: readonly DocumentListModel[];
  statements?: readonly AccountStatement[];
  /** The products that the history is limited to; without any it isn't. */
  products?: readonly ProductBaseModel[];
  /** Those in which operations look up theirs. */
  productAll?: readonly ProductBaseModel[];
}

/** What happened over a period: documents and lines of statements, each operation once. */
export class DocumentsWithStatements {
  readonly Statements: readonly AccountStatement[];
  readonly Items: readonly HistoryMergeItem[];

  constructor(
    readonly DateRange: DateRange,
    { lists = [], statements = [], products = [], productAll = [] }: HistorySources = {},
    /** The bank gave nothing of what was asked for. */
    readonly Failed = false,
  ) {
    this.Statements = statements;
    const ids = products.map(({ Id }) => Id);
    this.Items = mergeItems(
      lists.flatMap((list) => (ids.length ? list.getListForProducts(ids) : list.Documents)),
      statements.flatMap(({ Transactions }) => Transactions),
      productAll,
    );
  }
}
