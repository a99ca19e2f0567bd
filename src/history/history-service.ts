import { Injectable, inject } from '@angular/core';
import {
  AsyncSubject,
  EMPTY,
  Observable,
  asapScheduler,
  catchError,
  concat,
  defaultIfEmpty,
  defer,
  forkJoin,
  map,
  merge,
  of,
  share,
  subscribeOn,
  takeUntil,
  tap,
  toArray,
} from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ErrorModel, readData, requestService } from '@/core/http';
import { HistorySettings } from '@/core/settings';
import { DateUtils, ServerRecord, asList, groupByKey, unwrapFirstList } from '@/core/utilities';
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
import {
  StatementRequestModel,
  getBookkeepingUrl,
  getPrintUrl,
  getStatementParams,
  isBookkeepingFormat,
} from './statements/statement-request';
import { WatchTimes, watchStatus } from './status-watch';

/** What of the history is wanted. */
export interface HistoryRequest {
  /** The products whose statements are read, and to which documents are limited. */
  account: ProductBaseModel | readonly ProductBaseModel[];
  dateRange: DateRange;
  /** The kinds of documents. */
  docIdentity: DocumentIdentity | readonly DocumentIdentity[];
  /** The products in which operations look up theirs. */
  productAll?: readonly ProductBaseModel[];
  /** The bank is asked even for what is known. */
  refresh?: boolean;
  statementDisable?: boolean;
  documentDisable?: boolean;
}

interface StatementAnswer {
  errorText?: string;
  statementAnswer?: object | object[];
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
  getDocumentList(
    identity: DocumentIdentity,
    range: DateRange,
    reload = false,
  ): Observable<DocumentListModel> {
    const key: CacheKey = {
      key: `DOCUMENT_LIST_KEY_${identity.DocType}_${range}`,
      type: CacheType.Personal,
      tags: DataService.DOCUMENT_TAG,
    };
    if (reload) {
      this.dataService.removeByKey(key.key);
    }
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
    reload = false,
  ): Observable<DocumentListModel[]> {
    const lists = identities.map((identity) =>
      this.getDocumentList(identity, range, reload).pipe(
        catchError(() => of(new DocumentListModel(identity, range, [], true))),
      ),
    );
    return lists.length ? forkJoin(lists) : of([]);
  }

  /** All documents of a kind, whatever their age. Empty when the bank doesn't give them. */
  getDocumentVisualList(
    { DocModule, DocType }: DocumentReference,
    reload = false,
  ): Observable<DocumentModelBase[]> {
    const key = `doc_module:${DocModule}_doc_type:${DocType}`;
    if (reload) {
      this.dataService.removeByKey(key);
    }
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

  checkStatusChange(
    { docIdentity, checkBalance, ...ends }: StatusWatch,
    times?: WatchTimes,
  ): Observable<DocumentModelBase> {
    const end = new AsyncSubject<DocumentModelBase>();
    const { events } = this;
    watchStatus(() => this.getDocumentsDetails(docIdentity, true), ends, times)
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

  // Statements

  /** The statements of products over a period, those that aren't known in one question. Fails when the bank does. */
  getStatementsForProducts(
    products: readonly ProductBaseModel[],
    range: DateRange,
    reload = false,
  ): Observable<AccountStatement[]> {
    if (!products.length || isAhead(range)) {
      return of([]);
    }
    const missing: ProductBaseModel[] = [];
    const answer = defer(() => this.askForStatements(missing, range)).pipe(
      // The cache names the missing ones first.
      subscribeOn(asapScheduler),
      share({ connector: () => new AsyncSubject(), resetOnComplete: false, resetOnRefCountZero: false }),
    );
    return forkJoin(
      products.map((product) => {
        const key = `STATEMENT_LIST_KEY_${product.Id}_${range}`;
        if (reload) {
          this.dataService.removeByKey(key);
        }
        return this.dataService.runCached(
          { key, type: CacheType.Personal, tags: DataService.BALANCE_TAG },
          () => {
            missing.push(product);
            return answer.pipe(map((read) => read(product)));
          },
        );
      }),
    );
  }

  getStatementDocumentById(lineId: string): Observable<DocumentModelBase | undefined> {
    const params = { stm_line_id: lineId };
    return defer(() =>
      readData(this.requestService.getLocked<object>(this.endpoints.GetPlatPorStatementById, { params })),
    ).pipe(map((record) => this.documentService.createDocumentFromDto(record)));
  }

  /** The address of a statement's file. Fails with what the user has to know when there is none. */
  printStatements(request: StatementRequestModel): Observable<string> {
    const { Products, DateRange: range, PrintType, PrintMode } = request;
    if (isBookkeepingFormat(PrintType)) {
      return of(getBookkeepingUrl(request));
    }
    // The bank prints the statements as it made them last: of today's there may be newer ones.
    return this.getStatementsForProducts(Products, range, true).pipe(
      map((statements) => {
        const ids = statements.map(({ Id }) => Id).filter(Boolean);
        if (!ids.length) {
          const reason = statements.find(({ ErrorText }) => ErrorText)?.ErrorText;
          throw ErrorModel.create(reason ?? 'Выписка за указанный период отсутствует');
        }
        return getPrintUrl(ids, PrintType, PrintMode);
      }),
    );
  }

  // Both together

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
    { docIdentity, refresh, documentDisable, statementDisable }: HistoryRequest,
    products: readonly ProductBaseModel[],
    range: DateRange,
  ): Observable<Part> {
    const lists = documentDisable
      ? of([])
      : this.getDocumentListForIdenties(asList(docIdentity), range, refresh);
    const statements: Observable<Omit<Part, 'lists'>> =
      statementDisable || !products.length || isAhead(range)
        ? of({ statements: [] })
        : this.getStatementsForProducts(products, range, refresh).pipe(
            map((loaded) => ({ statements: loaded, failed: false })),
            catchError(() => of({ statements: [], failed: true })),
          );
    return forkJoin([lists, statements]).pipe(map(([loaded, answer]) => ({ lists: loaded, ...answer })));
  }

  /** The answer as a function that gives each product its statement. */
  private askForStatements(
    products: readonly ProductBaseModel[],
    range: DateRange,
  ): Observable<(product: ProductBaseModel) => AccountStatement> {
    const params = getStatementParams(products, range);
    return readData(
      this.requestService.get<StatementAnswer | null>(this.endpoints.GetStatementsOnline, { params }),
    ).pipe(
      map((answer) => {
        const records = new Map<ProductBaseModel | undefined, object>();
        for (const record of asList(answer?.statementAnswer)) {
          const number = new ServerRecord(record).text('head_account_number');
          // A card has its account's number, and comes after it.
          records.set(
            products.find((product) => product.Number === number),
            record,
          );
        }
        return (product) => AccountStatement.fromDto(product, records.get(product), answer?.errorText);
      }),
    );
  }

  private readDocuments(url: string, params: object): Observable<DocumentModelBase[]> {
    return readData(this.requestService.get<object | null>(url, { params })).pipe(
      map((answer) =>
        unwrapFirstList<object>(answer).map((record) => this.documentService.createDocumentFromDto(record)),
      ),
    );
  }
}

/** Nothing has moved there yet: the bank isn't asked. */
function isAhead({ From }: DateRange): boolean {
  return !!From && From > new Date();
}

/** The same id in another module is another document. */
function detailsKey({ DocModule, Id }: DocumentReference): string {
  return `DOCUMENT_DETAILS_KEY_${DocModule}_${Id}`;
}
