import {
  DocumentIdentity,
  DocumentModelBase,
  MoneyDocumentModel,
  REQUEST_DOCUMENT_TYPES,
} from '@/documents/basic';
import { uniqueBy } from '@/core/utilities';
import type { DateRange } from '@/ui/forms';

/** The documents of one kind over a period. */
export class DocumentListModel {
  constructor(
    readonly DocIdentity: DocumentIdentity,
    readonly DateRange: DateRange,
    readonly Documents: readonly DocumentModelBase[] = [],
    /** The bank didn't give them, or not all. */
    readonly Failed = false,
  ) {}

  /** One list of those for consecutive periods, which stay as they are. */
  static join(parts: readonly DocumentListModel[], range: DateRange): DocumentListModel {
    const documents = parts.flatMap(({ Documents }) => Documents);
    return new DocumentListModel(
      parts[0].DocIdentity,
      range,
      uniqueBy(documents, ({ Id }) => Id),
      parts.some(({ Failed }) => Failed),
    );
  }

  /** The document as this list has it. */
  find(document: DocumentModelBase): DocumentModelBase | undefined {
    return this.Documents.find(({ Id, DocType }) => Id === document.Id && DocType === document.DocType);
  }

  /** The same list with a newer state of one of its documents; none when it doesn't hold that document. */
  replace(document: DocumentModelBase): DocumentListModel | undefined {
    const listed = this.find(document);
    return (
      listed &&
      new DocumentListModel(
        this.DocIdentity,
        this.DateRange,
        this.Documents.map((known) => (known === listed ? document : known)),
        this.Failed,
      )
    );
  }

  /** The documents that concern one of these products. Requests to the bank belong to no product, so they stay. */
  getListForProducts(ids: readonly string[]): DocumentModelBase[] {
    return this.Documents.filter((document) => {
      const { DocType, IsOrder } = document;
      const { AccId, CorrAccId } = document as Partial<MoneyDocumentModel>;
      return (
        IsOrder ||
        DocType === 'doc_pay_credit' ||
        (!!DocType && REQUEST_DOCUMENT_TYPES.includes(DocType)) ||
        [AccId, CorrAccId].some((id) => id !== undefined && ids.includes(id))
      );
    });
  }
}
