/*
 * Turns a period and the identities of documents into the bodies of history requests, and reads
 * identities back out of an answer. Both queries write their dates in the same compact form, but
 * their field names differ: the first sends snake case, the second camel case.
 */
import { HistorySettings } from '@/core/settings';
import { DateUtils, ServerRecord } from '@/core/utilities';
import { DocumentIdentity } from '@/documents/basic';
import type { DateRange } from '@/ui/forms';

/** Asks for the documents of one kind over a period. */
export class DocumentListQuery {
  constructor(
    readonly DocIdentity: DocumentIdentity,
    readonly DateRange: DateRange,
  ) {}

  toDto() {
    // A limit of 0 becomes undefined, which JSON leaves out, so the request then carries no limit
    // at all.
    return {
      date_from: DateUtils.toCompactDate(this.DateRange.From),
      date_to: DateUtils.toCompactDate(this.DateRange.To),
      doc_module: this.DocIdentity.DocModule,
      doc_type: this.DocIdentity.DocType,
      limit: HistorySettings.Instance.Basic.LimitDocumentsInRequest || undefined,
    };
  }
}

/** Asks for the last documents of several kinds at once. */
export class DocumentListMultiQuery {
  constructor(
    readonly DocIdentities: readonly DocumentIdentity[],
    readonly DateRange: DateRange,
    readonly NumberOfEntries = 1000,
  ) {}

  /** The documents that an answer only names. */
  static prepareData(answer?: object | null): DocumentIdentity[] {
    return new ServerRecord(answer ?? undefined)
      .list('lastDocument')
      .map((record) => DocumentIdentity.fromDto(record));
  }

  toDto() {
    return {
      dateFrom: DateUtils.toCompactDate(this.DateRange.From),
      dateTo: DateUtils.toCompactDate(this.DateRange.To),
      docTypes: this.DocIdentities.map(({ DocModule, DocType }) => ({
        docType: DocType,
        docModule: DocModule,
      })),
    };
  }

  /**
   * Goes beside the body, which doesn't hold this number: 1000 unless the caller gave another.
   */
  getParams() {
    return { number_of_entries: this.NumberOfEntries };
  }
}
