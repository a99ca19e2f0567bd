import { asList } from '@/core/utilities';
import type { ProductBaseModel } from '@/products';
import type { DateRange } from '@/ui/forms';
import type { AccountStatement } from '../statements/account-statement';
import { DocumentListModel } from './document-list-model';
import { mergeItems } from './merge-items';
import type { HistoryMergeItem } from './history-merge-item';

interface HistorySources {
  lists?: readonly DocumentListModel[];
  statements?: readonly AccountStatement[];
  /** The products that the history is limited to; without any it isn't. */
  products?: readonly ProductBaseModel[];
  /** The products among which an operation finds the ones that it moved money between. */
  productAll?: readonly ProductBaseModel[];
}

/** What happened over a period: documents and lines of statements, each operation once. */
export class DocumentsWithStatements {
  readonly Statements: readonly AccountStatement[];
  readonly Items: readonly HistoryMergeItem[];
  /** The bank kept some of it back. */
  readonly IsIncomplete: boolean;

  constructor(
    readonly DateRange: DateRange,
    private readonly sources: HistorySources = {},
    /** The bank gave nothing of what was asked for. */
    readonly Failed = false,
  ) {
    const { lists = [], statements = [], products = [], productAll = [] } = sources;
    // Of an account that is kept back not even the balance is known.
    this.Statements = statements.filter(({ Id, ErrorText }) => Id || !ErrorText);
    this.IsIncomplete = statements.some(({ ErrorText }) => ErrorText) || lists.some(({ Failed }) => Failed);
    const ids = products.map(({ Id }) => Id);
    this.Items = mergeItems(
      lists.flatMap((list) => (ids.length ? list.getListForProducts(ids) : list.Documents)),
      statements.flatMap(({ Transactions }) => Transactions),
      productAll,
    );
  }

  /** The products whose history this is. */
  get Products(): readonly ProductBaseModel[] {
    const { products, productAll = [] } = this.sources;
    return products?.length ? products : productAll;
  }

  /** The part of it that concerns these products. */
  getForProducts(ids: string | readonly string[]): DocumentsWithStatements {
    const wanted = asList(ids);
    const products = this.Products.filter(({ Id }) => wanted.includes(Id));
    const lists = this.sources.lists?.map(
      (list) =>
        new DocumentListModel(list.DocIdentity, list.DateRange, list.getListForProducts(wanted), list.Failed),
    );
    const statements = this.sources.statements?.filter(({ Product }) => wanted.includes(Product.Id));
    return new DocumentsWithStatements(
      this.DateRange,
      { ...this.sources, lists, statements, products, productAll: products },
      this.Failed,
    );
  }

  /** This load, with what an earlier one of the period knew of each source that has failed now. */
  completeFrom(earlier: DocumentsWithStatements): DocumentsWithStatements {
    const lists = this.sources.lists?.map((list) => {
      const known = earlier.sources.lists?.find(
        ({ DocIdentity }) => DocIdentity.DocType === list.DocIdentity.DocType,
      );
      return list.Failed && known ? DocumentListModel.join([list, known], this.DateRange) : list;
    });
    const statements = this.sources.statements?.map((statement) => {
      const known = earlier.sources.statements?.find(({ Product }) => Product.Id === statement.Product.Id);
      return statement.ErrorText && known ? statement.completeFrom(known) : statement;
    });
    return new DocumentsWithStatements(this.DateRange, { ...this.sources, lists, statements }, this.Failed);
  }
}
