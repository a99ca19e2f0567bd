import { computed, effect, inject, linkedSignal, untracked } from '@angular/core';
import type { Signal } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { Observable, debounceTime, map, merge, skip, switchMap, throwError } from 'rxjs';
import { Calendar } from '@/core/session';
import { HistorySettings } from '@/core/settings';
import { DateUtils, groupByKey } from '@/core/utilities';
import { ProductService, ProductType } from '@/products';
import { ModalService } from '@/ui/dialogs';
import { DateRange } from '@/ui/forms/basic';
import { CompanyData, DataService } from '@/user';
import { FilterBarModel } from '../filter/filter-bar-model';
import { HistoryFilterModel } from '../filter/history-filter-model';
import type { HistoryFilterStart } from '../filter/history-filter-model';
import { isSameFilter } from '../filter/history-request-filter';
import type { HistoryRequestFilter } from '../filter/history-request-filter';
import { createOperationFilter } from '../filter/operation-filter';
import { getDefaultDocIdentities, getHistoryPeriod } from '../history-defaults';
import { HistoryService } from '../history-service';
import { TransactionHistoryItem } from '../items/transaction-history-item';
import type { DocumentsWithStatements } from '../merge/documents-with-statements';
import type { HistoryMergeItem } from '../merge/history-merge-item';
import type { AccountStatement } from '../statements/account-statement';
import { delayFilter } from './delay-filter';
import type { HistoryListOptions } from './history-list-options';
import { fitsOptions } from './fits-options';
import { TotalGroupModel } from './total-group-model';
import { OpenedDays, TransactionGroupModel } from './transaction-group-model';

interface LoadedHistory {
  /** What the bank was asked for. */
  readonly question: string;
  /** The day on which it was asked. */
  readonly day: Date;
  readonly operations: DocumentsWithStatements;
  /** Of a product that the bank didn't name, no statement was read. */
  readonly hasAllProducts: boolean;
}

/** What a page may do in its own way. */
export interface HistoryListHooks {
  /** A filter with more than the usual fields. */
  readonly filterModel?: HistoryFilterModel;
  /** A saved filter to begin with. */
  readonly getFilterState?: () => HistoryRequestFilter | undefined;
  /** Makes the row of an operation; it gets the list's selection if there is one. */
  readonly factoryHistoryItem?: (
    item: HistoryMergeItem,
    selection?: TotalGroupModel,
  ) => TransactionHistoryItem;
}

/**
 * A list of operations, as a page shows it:
 *
 *     readonly options = input<Partial<HistoryListOptions>>({});
 *     protected readonly list = new HistoryListModel(() => this.options());
 *
 * It reads what the filter's period holds, follows what the bank does with it, and shows what the filter lets through.
 * It lives as long as the component or service that made it.
 */
export class HistoryListModel {
  readonly FilterModel: HistoryFilterModel;
  readonly FilterBarModel: FilterBarModel;
  /** What the user has selected. */
  readonly TotalGroupModel: TotalGroupModel = new TotalGroupModel(() => ({
    items: this.shown(),
    filter: this.filter(),
  }));

  private readonly historyService = inject(HistoryService);
  private readonly productService = inject(ProductService);
  private readonly modalService = inject(ModalService);
  private readonly dataService = inject(DataService);

  private readonly calendar = inject(Calendar);
  private readonly options = computed(() => {
    const given = this.given();
    return { ...this.calendar.fromToday(() => getHistoryDefaultOptions(given.months)), ...given };
  });
  /** Where the filter begins. */
  private readonly start = computed<HistoryFilterStart>(this.options, { equal: isSameStart });
  private begun?: { start: HistoryFilterStart; day: Date };
  private readonly showFilter = computed(() => this.options().showFilter);
  private readonly selection = computed(() =>
    this.options().hasCheckBox ? this.TotalGroupModel : undefined,
  );
  /** What the bank has to be asked for, as a key. */
  private readonly question = computed(() => {
    const { docParams, documentDisable, statementDisable } = this.options();
    const kinds = docParams.map(({ DocModule, DocType }) => `${DocModule} ${DocType}`);
    return [this.FilterModel.toModel().DateRange, documentDisable, statementDisable, ...kinds].join();
  });

  private readonly history: CompanyData<LoadedHistory>;

  /** What is in force of the filter. */
  private readonly filter: Signal<HistoryRequestFilter>;

  private readonly items: Signal<readonly TransactionHistoryItem[]> = computed(() => {
    const options = this.options();
    const create =
      this.hooks.factoryHistoryItem ?? ((item, selection) => new TransactionHistoryItem(item, selection));
    return (this.history.value()?.operations.Items ?? [])
      .filter((item) => fitsOptions(item, options))
      .map((item) => create(item, this.selection()))
      .sort(newestFirst);
  });
  private readonly found = computed(() => this.items().filter(createOperationFilter(this.filter())));
  /** Cut last: an operation that the filter lets through isn't missing because there are many others. */
  private readonly shown: Signal<readonly TransactionHistoryItem[]> = computed(() =>
    keepLatest(this.found(), this.options().limit).slice(0, this.options().numberEntries),
  );
  /**
   * The days of the first operations open by themselves. An open day stays open, whatever comes above it, and one that
   * the user has closed stays closed. Another filter or company begins anew.
   */
  private readonly opened = linkedSignal<unknown, OpenedDays>({
    source: computed(() => ({ filter: this.filter(), companyId: this.dataService.getPersonalKey() })),
    computation: (list, former) => {
      const { minOperationsForOpenGroup } = HistorySettings.Instance.historyFilterOptions;
      const first = this.shown().slice(0, minOperationsForOpenGroup);
      const known = former && former.source === list ? former.value : [];
      return new Map([...first.map(({ Day }) => [Day, true] as const), ...known]);
    },
  });
  private readonly groups = computed(() => this.groupByDay());

  constructor(
    private readonly given: () => Partial<HistoryListOptions> = () => ({}),
    private readonly hooks: HistoryListHooks = {},
  ) {
    this.FilterModel = hooks.filterModel ?? new HistoryFilterModel();
    this.FilterBarModel = new FilterBarModel(this.FilterModel);
    // The options may come late; until then the filter is what it usually is.
    this.beginFilter(getHistoryDefaultOptions());
    effect(() => {
      const start = this.start();
      untracked(() => this.beginFilter(start));
    });
    effect(() => this.FilterModel.toggleShowFilter(!!this.showFilter()));
    effect(() => {
      const items = this.items();
      untracked(() => this.FilterModel.setItems(items));
    });
    this.filter = delayFilter(
      () => this.FilterModel.toModel(),
      () => !!this.options().loadingAfterFilterChanged,
    );
    this.history = new CompanyData({
      load: () => this.load(),
      reloadOn: merge(
        toObservable(this.question).pipe(skip(1)),
        merge(this.productService.onProductChange(), this.historyService.onDocumentListChange()).pipe(
          debounceTime(100),
        ),
      ),
    });
  }

  get Options(): HistoryListOptions {
    return this.options();
  }

  /** There is nothing to show yet, or only what was wanted before. */
  get Loading(): boolean {
    return this.history.isLoading() && this.history.value()?.question !== this.question();
  }

  /** A change of the filter still waits to be in force. */
  get Filtering(): boolean {
    return !isSameFilter(this.filter(), this.FilterModel.toModel());
  }

  get Statements(): readonly AccountStatement[] {
    return this.history.value()?.operations.Statements ?? [];
  }

  /** Everything that was read, newest first, whatever the filter says and however much shows. */
  get Items(): readonly TransactionHistoryItem[] {
    return this.items();
  }

  /** What shows: the newest of what the filter lets through. */
  get FlatTransactions(): readonly TransactionHistoryItem[] {
    return this.shown();
  }

  /** The filter lets more through than the list shows. */
  get IsCut(): boolean {
    return this.found().length > this.shown().length;
  }

  /** The operations that show, in a group for each day. */
  get TransactionGroups(): readonly TransactionGroupModel[] {
    return this.groups();
  }

  /** There are operations, but none that the filter lets through. */
  get IsNoOperations(): boolean {
    return this.items().length > 0 && this.shown().length === 0;
  }

  /** Nothing is shown because the last load failed, not because there is nothing. */
  get Failed(): boolean {
    return !!this.history.error() && !this.history.value();
  }

  /** The bank kept something back: what shows may lack operations or be out of date. */
  get IsIncomplete(): boolean {
    const loaded = this.history.value();
    return !!loaded && (!!this.history.error() || loaded.operations.IsIncomplete || !loaded.hasAllProducts);
  }

  get Reloading(): boolean {
    return this.history.isLoading();
  }

  get AllSelected(): boolean {
    return this.TotalGroupModel.hasAll(this.shown());
  }

  set AllSelected(selected: boolean) {
    this.TotalGroupModel.select(this.shown(), selected);
  }

  /** Reads everything anew. */
  reload(): void {
    this.history.load();
  }

  private beginFilter(start: HistoryFilterStart): void {
    const { begun } = this;
    this.begun = { start, day: DateUtils.noonOfToday() };
    if (begun && isSameStart(begun.start, { ...start, dateRange: begun.start.dateRange })) {
      this.FilterModel.movePeriod(start.dateRange, begun.day);
      return;
    }
    this.FilterModel.initialize(start);
    const saved = this.hooks.getFilterState?.();
    if (saved) {
      this.FilterModel.fromModel(saved);
    }
  }

  private load(): Observable<LoadedHistory> {
    const { docParams, documentDisable, statementDisable } = this.options();
    const question = this.question();
    const day = this.calendar.today();
    const { DateRange: dateRange } = this.FilterModel.toModel();
    return this.productService.getList().pipe(
      switchMap(({ AllProducts, IsComplete }) => {
        const products = AllProducts.filter(({ ProductType: type }) => type !== ProductType.CreditLine);
        this.FilterModel.setProducts(products);
        // All accounts are read, whichever are chosen: then a new choice shows at once.
        const request = { account: products, productAll: products, docIdentity: docParams, dateRange };
        return this.historyService
          .getDocumentWithStatements({ ...request, documentDisable, statementDisable })
          .pipe(
            switchMap((read) => (read.Failed ? this.fail(question) : [this.keepKnown(question, read)])),
            map((operations) => ({
              question,
              day,
              operations,
              hasAllProducts: IsComplete || !!statementDisable,
            })),
          );
      }),
    );
  }

  /** A row doesn't vanish because its source has failed. */
  private keepKnown(question: string, read: DocumentsWithStatements): DocumentsWithStatements {
    const known = this.history.value();
    return read.IsIncomplete && known?.question === question ? read.completeFrom(known.operations) : read;
  }

  private fail(question: string): Observable<never> {
    const text = 'Во время загрузки произошла ошибка.<br>Попробуйте повторить позже.';
    const known = this.history.value();
    // The user has chosen something else, and sees what was there before. Otherwise, and when only another day has come,
    // the list says it in its place.
    if (known && known.question !== question && known.day === this.calendar.today()) {
      this.modalService.showError(text);
    }
    return throwError(() => text);
  }

  private groupByDay(): TransactionGroupModel[] {
    return groupByKey(this.shown(), ({ Day }) => Day).map(({ Key, Values }) => {
      const title = DateUtils.toRelativeDayTitle(Values[0].ListDate, this.options().hasAliasDate ?? true);
      return new TransactionGroupModel(Key, title, Values, this.opened, this.selection());
    });
  }
}

/** The bank counts its ids up. */
function newestFirst(a: TransactionHistoryItem, b: TransactionHistoryItem): number {
  return Number(b.Day) - Number(a.Day) || (Number(b.Id) || 0) - (Number(a.Id) || 0);
}

/** The `limit` newest items, in their present order. */
function keepLatest(items: TransactionHistoryItem[], limit?: number): TransactionHistoryItem[] {
  if (!limit) {
    return items;
  }
  const latest = new Set([...items].sort((a, b) => b.CreationTime - a.CreationTime).slice(0, limit));
  return items.filter((item) => latest.has(item));
}

function isSameStart(a: HistoryFilterStart, b: HistoryFilterStart): boolean {
  const keys = ['statusType', 'corrType', 'templateId', 'hideCustomRange'] as const;
  return DateRange.compareDatesRenge(a.dateRange, b.dateRange) && keys.every((key) => a[key] === b[key]);
}

/** Everything of the last month, and what is planned. */
function getHistoryDefaultOptions(months = 1): HistoryListOptions {
  return {
    months,
    dateRange: getHistoryPeriod(months),
    docParams: getDefaultDocIdentities(),
    numberEntries: 1000,
    hasCheckBox: true,
    captionForEmptyList: 'За этот период операций нет',
  };
}
