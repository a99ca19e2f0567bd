import { Injectable, inject } from '@angular/core';
import {
  AsyncSubject,
  Observable,
  catchError,
  concat,
  defaultIfEmpty,
  defer,
  forkJoin,
  map,
  of,
  takeUntil,
  tap,
  toArray,
} from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ErrorModel, readData, requestService } from '@/core/http';
import type { PollingWorker } from '@/core/polling';
import { HistorySettings } from '@/core/settings';
import { DateUtils, ServerRecord, asList, groupByKey, uniqueBy, unwrapFirstList } from '@/core/utilities';
import {
  DocumentKinds,
  DocumentIdentity,
  DocumentModelBase,
  DocumentReference,
  DocumentService,
  DocumentType,
  HistoryBaseService,
  SignStatus,
  StatusWatch,
  saysTheSame,
} from '@/documents/basic';
import type { ProductBaseModel } from '@/products';
import { DateRange } from '@/ui/forms/basic';
import { CacheType, DataService } from '@/user';
import { DocumentListMultiQuery, DocumentListQuery } from './document-queries';
import { filterDocuments } from './filter/history-request-filter';
import type { HistoryRequestFilter } from './filter/history-request-filter';
import { DocumentListModel } from './merge/document-list-model';
import { DocumentsWithStatements } from './merge/documents-with-statements';
import { AccountStatement } from './statements/account-statement';
import { StatementService } from './statements/statement-service';
import { createStatusWatch } from './status-watch';

/** How long a document is watched, in ms. */
const longestWatch = 120_000;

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
  /** The documents are read anew, even if they are known. */
  refresh?: boolean;
}

interface ListsOptions {
  /** All kinds in one question, which fails as a whole. */
  multi?: boolean;
  reload?: boolean;
  /** The most documents that one request returns. */
  numberEntries?: number;
}

/** What came of the questions about one part of a period; what the bank kept back is marked as such. */
interface Part {
  lists: DocumentListModel[];
  statements: AccountStatement[];
}

/** What the company did and what happened to its money. All lists and forms ask here; what is known is shared. */
@Injectable({ providedIn: 'root' })
export class HistoryService extends HistoryBaseService {
  private readonly requestService = inject(requestService);
  private readonly kinds = inject(DocumentKinds);
  private readonly documentService = inject(DocumentService);
  private readonly dataService = inject(DataService);
  private readonly statementService = inject(StatementService);
  private readonly events = inject(GlobalEventService);
  /** The documents that are known to have been carried out. */
  private readonly executed = new Set<string>();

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
      tap((loaded) => {
        this.dataService.setCachedFor(CacheType.Personal, loaded, detailsKey, DataService.DOCUMENT_TAG);
        loaded.forEach((document) => this.correctLists(document));
      }),
      map((loaded) => [...known.values(), ...loaded]),
    );
  }

  /** The documents of one kind over a period. */
  getDocumentList(
    identity: DocumentIdentity,
    range: DateRange,
    reload = false,
  ): Observable<DocumentListModel> {
    const params = new DocumentListQuery(identity, range).toDto();
    return this.keep(`DOCUMENT_LIST_KEY_${identity.DocType}_${range}`, reload, () =>
      this.readDocuments(this.endpoints.GetDocumentListWithAction, params).pipe(
        map((documents) => new DocumentListModel(identity, range, documents)),
      ),
    );
  }

  /** The documents of several kinds in one question; without any, of all kinds that there are documents of. */
  getDocumentListMulti(query: DocumentListMultiQuery, reload = false): Observable<DocumentListModel[]> {
    const { DocIdentities: asked, DateRange: range, NumberOfEntries } = query;
    const kinds = asked.map(({ DocType }) => DocType).join();
    const url = this.endpoints.GetHistoryListWhithFilterVisual;
    return this.keep(`DOCUMENT_LIST_KEY_${kinds}_${range}_${NumberOfEntries}`, reload, () =>
      readData(
        this.requestService.post<object | null>(url, query.toDto(), { params: query.getParams() }),
      ).pipe(
        this.kinds.loadFactories(),
        map((answer) => {
          const documents = unwrapFirstList<object>(answer).map((record) =>
            this.documentService.createDocumentFromDto(withIsoDate(record)),
          );
          return (asked.length ? asked : getKinds(documents)).map(
            (kind) =>
              new DocumentListModel(
                kind,
                range,
                documents.filter(({ DocType }) => DocType === kind.DocType),
              ),
          );
        }),
      ),
    );
  }

  /** A list for each kind. One that the bank doesn't give is empty and marked as failed. */
  getDocumentListForIdenties(
    identities: readonly DocumentIdentity[],
    range: DateRange,
    { multi = false, reload = false, numberEntries }: ListsOptions = {},
  ): Observable<DocumentListModel[]> {
    if (multi) {
      return this.getDocumentListMulti(new DocumentListMultiQuery(identities, range, numberEntries), reload);
    }
    const lists = identities.map((identity) => {
      const failed = new DocumentListModel(identity, range, [], true);
      return this.getDocumentList(identity, range, reload).pipe(catchError(() => of(failed)));
    });
    return lists.length ? forkJoin(lists) : of([]);
  }

  /** The documents of a filter's kinds and period that pass it. Fails when any kind does. */
  getLastDocumentsWhithParams(filter: HistoryRequestFilter): Observable<DocumentModelBase[]> {
    const lists = asList(filter.DocParams).map((identity) =>
      this.getDocumentList(identity, filter.DateRange),
    );
    return (lists.length ? forkJoin(lists) : of([])).pipe(
      map((loaded) =>
        filterDocuments(
          filter,
          loaded.flatMap(({ Documents }) => Documents),
        ),
      ),
    );
  }

  /** All documents of a kind, whatever their age. */
  getDocumentVisualList(
    { DocModule, DocType }: DocumentReference,
    reload = false,
  ): Observable<DocumentModelBase[]> {
    const params = { doc_module: DocModule, doc_type: DocType };
    const load = () => this.getDocuments(params, true);
    return this.keep(`doc_module:${DocModule}_doc_type:${DocType}`, reload, load, DocType);
  }

  /** Documents by any parameters that the bank takes. */
  getDocuments(params: object, visual = false): Observable<DocumentModelBase[]> {
    const { GetDocumentList, GetDocumentVisualList } = this.endpoints;
    return this.readDocuments(visual ? GetDocumentVisualList : GetDocumentList, params);
  }

  getStatementDocumentById(lineId: string): Observable<DocumentModelBase | undefined> {
    const params = { stm_line_id: lineId };
    return defer(() =>
      readData(this.requestService.getLocked<object>(this.endpoints.GetPlatPorStatementById, { params })),
    ).pipe(
      this.kinds.loadFactories(),
      map((record) => this.documentService.createDocumentFromDto(record)),
    );
  }

  deleteDocument(id: string): Observable<void> {
    return this.documentService.deleteDocumentById(id).pipe(tap(() => this.toDocumentListChange()));
  }

  deleteDocuments(ids: readonly string[]): Observable<void> {
    return this.documentService.deleteDocumentsByIds(ids).pipe(tap(() => this.toDocumentListChange()));
  }

  // Changes

  onDocumentListChange(): Observable<void> {
    return this.onDocumentListChangeForTag(DataService.DOCUMENT_TAG);
  }

  /** A tag of the cache, or a kind of documents. */
  onDocumentListChangeForTag(tag: string): Observable<void> {
    return this.dataService.onDataChangeTag(tag).pipe(map(() => undefined));
  }

  onBalanceChange(): Observable<void> {
    return this.onDocumentListChangeForTag(DataService.BALANCE_TAG);
  }

  /** Money has moved: balances and statements are read anew. */
  toBalanceChange(): void {
    this.dataService.dataChangeTag(DataService.BALANCE_TAG);
  }

  /** Whoever learns that the bank has carried out a document tells it here; only the first time it is news. */
  noticeExecuted(documents: readonly DocumentModelBase[]): void {
    const news = documents
      .filter(({ Status }) => Status?.Complete)
      .map(detailsKey)
      .filter((key) => !this.executed.has(key));
    if (news.length) {
      news.forEach((key) => this.executed.add(key));
      this.toBalanceChange();
    }
  }

  /** Every list of documents is read anew, and who follows this kind hears it. `keepCache`: lists only draw anew. */
  toDocumentListChange(kind?: DocumentType, keepCache = false): void {
    if (kind) {
      this.dataService.dataChangeTag(kind);
    }
    this.dataService.dataChangeTag(DataService.DOCUMENT_TAG, keepCache);
  }

  endChangeHistory(): void {
    this.events.endChangeHistory();
  }

  /** A request of this kind has been made. */
  endChangeHistoryByDocType(kind: DocumentType): void {
    this.events.endChangeHistoryByDocType(kind);
  }

  onEndChangeHistoryByDocType(kind: DocumentType): Observable<void> {
    return this.events.onEndChangeHistoryByDocType(kind);
  }

  updateDocument(change?: { docType?: DocumentType; id?: string }): void {
    this.toDocumentListChange(change?.docType);
  }

  /** A watch for the caller to start; it delivers the documents once each has one of these statuses. */
  observeDocStatus(
    documents: StatusWatch['docIdentity'],
    statuses: readonly string[] = [],
    signStatuses: readonly SignStatus[] = [],
  ): PollingWorker<DocumentModelBase[]> {
    return createStatusWatch(() => this.getDocumentsDetails(documents, true), statuses, signStatuses);
  }

  checkStatusChange(watch: StatusWatch): Observable<DocumentModelBase> {
    const {
      docIdentity,
      checkBalance,
      endStatus = [],
      endSignStatus,
      untilDecided,
      interval,
      timeout,
    } = watch;
    const statuses = [...endStatus, ...HistorySettings.Instance.Basic.DocumnetEndStatuses].filter(
      (status) => !(untilDecided && status === 'send'),
    );
    const end = new AsyncSubject<DocumentModelBase>();
    this.observeDocStatus(docIdentity, statuses, endSignStatus)
      .start({ interval, timeout: timeout || longestWatch })
      .pipe(
        // The next question would go out in nobody's name, or in another company's.
        takeUntil(this.events.onLeave()),
        tap((documents) => {
          if (checkBalance) {
            this.noticeExecuted(documents);
          }
          documents.forEach((document) => this.documentChangeInCache(document));
        }),
        map(([document]) => document),
      )
      .subscribe(end);
    return end;
  }

  /** Tells the lists of a changed document. With `DocumentChangeInCache` they take it without asking the bank. */
  documentChangeInCache(document: DocumentModelBase): void {
    const key = this.dataService.getExactKey(`DOCUMENT_LIST_KEY_${document.DocType}_`);
    const list = this.dataService.getCached(key);
    const changed =
      HistorySettings.Instance.Basic.DocumentChangeInCache &&
      list instanceof DocumentListModel &&
      list.replace(document);
    if (changed) {
      this.dataService.setCached({ key, tags: DataService.DOCUMENT_TAG }, changed);
    }
    this.toDocumentListChange(document.DocType, !!changed);
  }

  /** Documents and statements of a period, each operation once. It tells whether the bank kept some back. */
  getDocumentWithStatements(request: HistoryRequest): Observable<DocumentsWithStatements> {
    const { dateRange, productAll } = request;
    const products = asList(request.account);
    // All products are no limit: documents of a closed account belong to the history too.
    const isLimited = products.length !== productAll?.length;
    const { PeriodSplit, PeriodOfDays, PeriodQueuing } = HistorySettings.Instance.Basic;
    // Documents alone are few enough for one question.
    const isSplit = PeriodSplit && !request.statementDisable;
    const ranges = isSplit ? dateRange.splitDateRange(PeriodOfDays) : [dateRange];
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
        const failures = loaded.flatMap((part) => [
          ...part.lists.map(({ Failed }) => Failed),
          ...part.statements.map(({ ErrorText }) => !!ErrorText),
        ]);
        return new DocumentsWithStatements(
          dateRange,
          { lists, statements, products: isLimited ? products : [], productAll },
          failures.length > 0 && failures.every(Boolean),
        );
      }),
    );
  }

  /** The lists that say something else of a document take what is known now. The bank isn't asked for them again. */
  private correctLists(document: DocumentModelBase): void {
    for (const key of this.dataService.getExactKeys(`DOCUMENT_LIST_KEY_${document.DocType}_`)) {
      const list = this.dataService.getCached(key);
      const listed = list instanceof DocumentListModel && list.find(document);
      if (listed && !saysTheSame(listed, document)) {
        this.dataService.setCached({ key }, list.replace(document));
        this.noticeExecuted([document]);
      }
    }
  }

  private loadPart(
    { docIdentity, documentDisable, statementDisable, refresh }: HistoryRequest,
    products: readonly ProductBaseModel[],
    range: DateRange,
  ): Observable<Part> {
    const lists = documentDisable
      ? of([])
      : this.getDocumentListForIdenties(asList(docIdentity), range, { reload: refresh });
    const statements = statementDisable
      ? of([])
      : this.statementService.getStatementsForProducts(products, range).pipe(
          catchError(({ ErrorText }: ErrorModel) => {
            const missing = { errorText: ErrorText || ErrorModel.EmptyErrorText, dateRange: range };
            return of(products.map((product) => AccountStatement.fromDto(product, undefined, missing)));
          }),
        );
    return forkJoin({ lists, statements });
  }

  /** Keeps a list for the company until any document changes. */
  private keep<T>(
    key: string,
    reload: boolean,
    load: () => Observable<T>,
    kind?: DocumentType,
  ): Observable<T> {
    if (reload) {
      this.dataService.removeByKey(key);
    }
    const tags = [DataService.DOCUMENT_TAG, ...asList(kind)];
    return this.dataService.runCached({ key, type: CacheType.Personal, tags }, load);
  }

  private readDocuments(url: string, params: object): Observable<DocumentModelBase[]> {
    return readData(this.requestService.get<object | null>(url, { params })).pipe(
      this.kinds.loadFactories(),
      map((answer) =>
        unwrapFirstList<object>(answer).map((record) => this.documentService.createDocumentFromDto(record)),
      ),
    );
  }
}

/** Lists of several kinds write their dates as 05.03.2026. */
function withIsoDate(record: object): object {
  const day = DateUtils.parseDottedDate(new ServerRecord(record).text('docDate'));
  return day ? { ...record, docDate: DateUtils.toIsoDate(day) } : record;
}

function getKinds(documents: readonly DocumentModelBase[]): DocumentIdentity[] {
  return uniqueBy(documents, ({ DocType }) => DocType).map(
    ({ DocModule, DocType }) => new DocumentIdentity(DocModule ?? 'qorsafl', DocType),
  );
}

/** The same id in another module is another document. */
function detailsKey({ DocModule, Id }: DocumentReference): string {
  return `DOCUMENT_DETAILS_KEY_${DocModule}_${Id}`;
}
