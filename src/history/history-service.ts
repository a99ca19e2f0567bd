import { Injectable, inject } from '@angular/core';
import {
  AsyncSubject,
  EMPTY,
  Observable,
  catchError,
  concat,
  defaultIfEmpty,
  defer,
  forkJoin,
  map,
  merge,
  of,
  takeUntil,
  tap,
  toArray,
} from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { readData, requestService } from '@/core/http';
import { HistorySettings } from '@/core/settings';
import { DateUtils, asList, groupByKey, unwrapFirstList } from '@/core/utilities';
import {
  DocumentIdentity,
  DocumentModelBase,
  DocumentReference,
  DocumentService,
  DocumentType,
  HistoryBaseService,
  StatusWatch,
} from '@/documents';
import type { ProductBaseModel } from '@/products';
import { DateRange } from '@/ui/forms';
import { CacheType, DataService } from '@/user';
import type { CacheKey } from '@/user';
import { DocumentListModel } from './merge/document-list-model';
import { DocumentsWithStatements } from './merge/documents-with-statements';
import { AccountStatement } from './statements/account-statement';
import { StatementService } from './statements/statement-service';
import { watchStatus } from './status-watch';

/** What of the history is wanted. */
export interface HistoryRequest {
  /** The products whose statements are read, and to which documents are limited. */
  account: ProductBaseModel | readonly ProductBaseModel[];
  dateRange: DateRange;
  /** The kinds of documents. */
  docIdentity: DocumentIdentity | readonly DocumentIdentity[];
  /** The products in which operations look up theirs. */
  productAll?: readonly ProductBaseModel[];
  statementDisable?: boolean;
  documentDisable?: boolean;
}

/** What came of the questions about one part of a period. */
interface Part {
  lists: DocumentListModel[];
  statements: AccountStatement[];
  /** Whether the bank kept the statements back; absent when nobody asked for them. */
  failed?: boolean;
}

/** What the company did and what happened to its money. All lists and forms ask here; what is known is shared. */
@Injectable({ providedIn: 'root' })
export class HistoryService extends HistoryBaseService {
  private readonly requestService = inject(requestService);
  private readonly documentService = inject(DocumentService);
  private readonly dataService = inject(DataService);
  private readonly statementService = inject(StatementService);
  private readonly events = inject(GlobalEventService);

  private get endpoints() {
    return HistorySettings.Instance.EndPoints;
  }

  // Documents

  getDocument(document: DocumentReference, allowCache = true): Observable<DocumentModelBase | undefined> {
    return this.getDocumentsDetails(document, !allowCache).pipe(
      map(([found]) => found),
      defaultIfEmpty(undefined),
    );
  }

  /** The documents that are known, then the others. */
  getDocumentsDetails(
    documents: DocumentReference | readonly DocumentReference[],
    reload = false,
  ): Observable<DocumentModelBase[]> {
    const known = reload
      ? new Map<DocumentReference, DocumentModelBase>()
      : this.dataService.getCachedFor<DocumentReference, DocumentModelBase>(documents, detailsKey);
    const missing = asList(documents).filter((document) => !known.has(document));
    if (!missing.length) {
      return of([...known.values()]);
    }
    return this.documentService.getDocumentByIds(missing).pipe(
      tap((loaded) =>
        this.dataService.setCachedFor(CacheType.Personal, loaded, detailsKey, DataService.DOCUMENT_TAG),
      ),
      map((loaded) => [...known.values(), ...loaded]),
    );
  }

  /** The documents of one kind over a period. */
  getDocumentList(identity: DocumentIdentity, range: DateRange): Observable<DocumentListModel> {
    const key: CacheKey = {
      key: `DOCUMENT_LIST_KEY_${identity.DocType}_${range}`,
      type: CacheType.Personal,
      tags: DataService.DOCUMENT_TAG,
    };
    const [date_from, date_to] = [range.From, range.To].map((day) => DateUtils.toCompactDate(day));
    const limit = HistorySettings.Instance.Basic.LimitDocumentsInRequest || undefined;
    const params = { date_from, date_to, doc_module: identity.DocModule, doc_type: identity.DocType, limit };
    return this.dataService.runCached(key, () =>
      this.readDocuments(this.endpoints.GetDocumentListWithAction, params).pipe(
        map((documents) => new DocumentListModel(identity, range, documents)),
      ),
    );
  }

  /** The same for several kinds. A list that the bank doesn't give is empty and marked as failed. */
  getDocumentListForIdenties(
    identities: readonly DocumentIdentity[],
    range: DateRange,
  ): Observable<DocumentListModel[]> {
    const lists = identities.map((identity) =>
      this.getDocumentList(identity, range).pipe(
        catchError(() => of(new DocumentListModel(identity, range, [], true))),
      ),
    );
    return lists.length ? forkJoin(lists) : of([]);
  }

  /** All documents of a kind, whatever their age. Empty when the bank doesn't give them. */
  getDocumentVisualList({ DocModule, DocType }: DocumentReference): Observable<DocumentModelBase[]> {
    const key = `doc_module:${DocModule}_doc_type:${DocType}`;
    const params = { doc_module: DocModule, doc_type: DocType };
    return this.dataService
      .runCached({ key, type: CacheType.Personal, tags: DocType }, () =>
        this.readDocuments(this.endpoints.GetDocumentVisualList, params),
      )
      .pipe(catchError(() => of([])));
  }

  /** Documents by any parameters that the bank takes. Empty when it doesn't give them. */
  getDocuments(params: object, visual = false): Observable<DocumentModelBase[]> {
    const { GetDocumentList, GetDocumentVisualList } = this.endpoints;
    return this.readDocuments(visual ? GetDocumentVisualList : GetDocumentList, params).pipe(
      catchError(() => of([])),
    );
  }

  getStatementDocumentById(lineId: string): Observable<DocumentModelBase | undefined> {
    const params = { stm_line_id: lineId };
    return defer(() =>
      readData(this.requestService.getLocked<object>(this.endpoints.GetPlatPorStatementById, { params })),
    ).pipe(map((record) => this.documentService.createDocumentFromDto(record)));
  }

  deleteDocument(id: string): Observable<void> {
    return this.documentService.deleteDocumentById(id).pipe(tap(() => this.toDocumentListChange()));
  }

  deleteDocuments(ids: readonly string[]): Observable<void> {
    return this.documentService.deleteDocumentsByIds(ids).pipe(tap(() => this.toDocumentListChange()));
  }

  // Changes

  onDocumentListChange(): Observable<void> {
    return this.dataService.onDataChangeTag(DataService.DOCUMENT_TAG).pipe(map(() => undefined));
  }

  /** Every list of documents is read anew; with a kind, its short list too. */
  toDocumentListChange(kind?: DocumentType): void {
    if (kind) {
      this.dataService.dataChangeTag(kind);
    }
    this.dataService.dataChangeTag(DataService.DOCUMENT_TAG);
  }

  updateDocument(change?: { docType?: DocumentType; id?: string }): void {
    this.toDocumentListChange(change?.docType);
  }

  checkStatusChange({ docIdentity, checkBalance, ...ends }: StatusWatch): Observable<DocumentModelBase> {
    const end = new AsyncSubject<DocumentModelBase>();
    const { events } = this;
    watchStatus(() => this.getDocumentsDetails(docIdentity, true), ends)
      .pipe(
        // The next question would go out in nobody's name, or in another company's.
        takeUntil(merge(events.onUnauthorize(), events.onEndSession(), events.onSetCompany())),
        catchError(() => EMPTY),
        map(([document]) => document),
        tap(({ Status }) => {
          if (checkBalance && Status?.Complete) {
            this.dataService.dataChangeTag(DataService.BALANCE_TAG);
          }
          this.toDocumentListChange();
        }),
      )
      .subscribe(end);
    return end;
  }

  /** Documents and statements of a period, each operation once. What the bank doesn't give is missing. */
  getDocumentWithStatements(request: HistoryRequest): Observable<DocumentsWithStatements> {
    const { dateRange, productAll } = request;
    const products = asList(request.account);
    // All products are no limit: documents of a closed account belong to the history too.
    const isLimited = products.length !== productAll?.length;
    const { PeriodSplit, PeriodOfDays, PeriodQueuing } = HistorySettings.Instance.Basic;
    const ranges = PeriodSplit ? dateRange.splitDateRange(PeriodOfDays) : [dateRange];
    const parts = ranges.map((range) => defer(() => this.loadPart(request, products, range)));
    return (PeriodQueuing ? concat(...parts).pipe(toArray()) : forkJoin(parts)).pipe(
      map((loaded) => {
        const lists = groupByKey(
          loaded.flatMap((part) => part.lists),
          ({ DocIdentity }) => DocIdentity.DocType,
        ).map(({ Values }) => DocumentListModel.join(Values, dateRange));
        const statements = groupByKey(
          loaded.flatMap((part) => part.statements),
          ({ Product }) => Product.Id,
        ).map(({ Values }) => AccountStatement.join(Values));
        const outcomes = [...lists.map(({ Failed }) => Failed), ...loaded.map(({ failed }) => failed)];
        const asked = outcomes.filter((failed) => failed !== undefined);
        const failed = asked.length > 0 && asked.every(Boolean);
        return new DocumentsWithStatements(
          dateRange,
          { lists, statements, products: isLimited ? products : [], productAll },
          failed,
        );
      }),
    );
  }

  private loadPart(
    { docIdentity, documentDisable, statementDisable }: HistoryRequest,
    products: readonly ProductBaseModel[],
    range: DateRange,
  ): Observable<Part> {
    const lists = documentDisable ? of([]) : this.getDocumentListForIdenties(asList(docIdentity), range);
    const statements: Observable<Omit<Part, 'lists'>> = statementDisable
      ? of({ statements: [] })
      : this.statementService.getStatementsForProducts(products, range).pipe(
          // Without any the bank wasn't asked.
          map((loaded) => ({ statements: loaded, failed: loaded.length ? false : undefined })),
          catchError(() => of({ statements: [], failed: true })),
        );
    return forkJoin([lists, statements]).pipe(map(([loaded, answer]) => ({ lists: loaded, ...answer })));
  }

  private readDocuments(url: string, params: object): Observable<DocumentModelBase[]> {
    return readData(this.requestService.get<object | null>(url, { params })).pipe(
      map((answer) =>
        unwrapFirstList<object>(answer).map((record) => this.documentService.createDocumentFromDto(record)),
      ),
    );
  }
}

/** The same id in another module is another document. */
function detailsKey({ DocModule, Id }: DocumentReference): string {
  return `DOCUMENT_DETAILS_KEY_${DocModule}_${Id}`;
}
