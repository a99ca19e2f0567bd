import { computed, effect, inject, linkedSignal, untracked } from '@angular/core';
import type { Signal } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { Observable, debounceTime, map, merge, skip, switchMap, throwError } from 'rxjs';
import { HistorySettings } from '@/core/settings';
import { groupByKey } from '@/core/utilities';
import { ProductService, ProductType } from '@/products';
import { ModalService } from '@/ui/dialogs';
import { DateRange } from '@/ui/forms';
import { CompanyData } from '@/user';
import { FilterBarModel } from '../filter/filter-bar-model';
import { HistoryFilterModel } from '../filter/history-filter-model';
import { createOperationFilter } from '../filter/operation-filter';
import { getDefaultDocIdentities, getDefaultHistoryDateRange } from '../history-defaults';
import { HistoryService } from '../history-service';
import { TransactionHistoryItem } from '../items/transaction-history-item';
import type { DocumentsWithStatements } from '../merge/documents-with-statements';
import type { HistoryListOptions } from './history-list-options';
import { isWanted } from './is-wanted';
import { TotalGroupModel } from './total-group-model';
import { OpenedDays, TransactionGroupModel } from './transaction-group-model';

interface LoadedHistory {
  /** What the bank was asked for. */
  readonly question: string;
  readonly operations: DocumentsWithStatements;
  /** Of a product that the bank didn't name, no statement was read. */
  readonly hasAllProducts: boolean;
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
  readonly FilterModel = new HistoryFilterModel();
  readonly FilterBarModel = new FilterBarModel(this.FilterModel);
  /** What the user has selected; nothing any more once the list shows something else. */
  readonly TotalGroupModel: TotalGroupModel = new TotalGroupModel(() => this.shown());

  private readonly historyService = inject(HistoryService);
  private readonly productService = inject(ProductService);
  private readonly modalService = inject(ModalService);

  private readonly defaults = getHistoryDefaultOptions();
  private readonly options = computed(() => ({ ...this.defaults, ...this.given() }));
  /** Where the filter begins. */
  private readonly start = computed(() => this.options().dateRange, {
    equal: DateRange.compareDatesRenge,
  });
  /** What the bank has to be asked for, as a key. */
  private readonly question = computed(() => {
    const { docParams, documentDisable, statementDisable } = this.options();
    const kinds = docParams.map(({ DocModule, DocType }) => `${DocModule} ${DocType}`);
    return [this.FilterModel.toModel().DateRange, documentDisable, statementDisable, ...kinds].join();
  });

  private readonly history: CompanyData<LoadedHistory>;

  /** Everything that was read, newest first. */
  private readonly items: Signal<readonly TransactionHistoryItem[]> = computed(() => {
    const options = this.options();
    const merged = this.history.value()?.operations.Items ?? [];
    const items = merged
      .filter((item) => isWanted(item, options))
      .map(
        (item) => new TransactionHistoryItem(item, options.hasCheckBox ? this.TotalGroupModel : undefined),
      );
    return items.sort(newestFirst).slice(0, options.numberEntries);
  });
  private readonly shown: Signal<readonly TransactionHistoryItem[]> = computed(() => {
    const isShown = createOperationFilter(this.FilterModel.toModel());
    return this.items().filter(isShown).slice(0, this.options().limit);
  });
  /** The user's choices hold until the filter changes. */
  private readonly opened = linkedSignal<unknown, OpenedDays>({
    source: () => this.FilterModel.toModel(),
    computation: () => new Map(),
  });
  private readonly groups = computed(() => this.groupByDay());

  constructor(private readonly given: () => Partial<HistoryListOptions> = () => ({})) {
    // The options may come late; until then the filter is what it usually is.
    this.FilterModel.initialize(this.defaults);
    effect(() => {
      const dateRange = this.start();
      untracked(() => this.FilterModel.initialize({ dateRange }));
    });
    effect(() => this.FilterModel.setItems(this.items()));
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

  /** Everything that was read, newest first, whatever the filter says. */
  get Items(): readonly TransactionHistoryItem[] {
    return this.items();
  }

  /** What the filter lets through, newest first. */
  get FlatTransactions(): readonly TransactionHistoryItem[] {
    return this.shown();
  }

  /** The same by day. */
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
    const selectable = this.shown().filter(({ IsSelectable }) => IsSelectable);
    return selectable.length > 0 && this.TotalGroupModel.CountLength === selectable.length;
  }

  set AllSelected(selected: boolean) {
    this.TotalGroupModel.select(this.shown(), selected);
  }

  /** Reads everything anew. */
  reload(): void {
    this.history.load();
  }

  private load(): Observable<LoadedHistory> {
    const { docParams, documentDisable, statementDisable } = this.options();
    const question = this.question();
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
            switchMap((read) => (read.Failed ? this.fail() : [this.keepKnown(question, read)])),
            map((operations) => ({ question, operations, hasAllProducts: IsComplete || !!statementDisable })),
          );
      }),
    );
  }

  /** A row doesn't vanish because its source has failed. */
  private keepKnown(question: string, read: DocumentsWithStatements): DocumentsWithStatements {
    const known = this.history.value();
    return read.IsIncomplete && known?.question === question ? read.completeFrom(known.operations) : read;
  }

  private fail(): Observable<never> {
    const text = 'Во время загрузки произошла ошибка.<br>Попробуйте повторить позже.';
    // Without any operations their place says it.
    if (this.history.value()) {
      this.modalService.showError(text);
    }
    return throwError(() => text);
  }

  private groupByDay(): TransactionGroupModel[] {
    const { minOperationsForOpenGroup } = HistorySettings.Instance.historyFilterOptions;
    let above = 0;
    return groupByKey(this.shown(), ({ Day }) => Day).map(({ Key, Values }) => {
      const isOpen = above < minOperationsForOpenGroup;
      above += Values.length;
      return new TransactionGroupModel(Key, Values, isOpen, this.opened);
    });
  }
}

/** The bank counts its ids up. */
function newestFirst(a: TransactionHistoryItem, b: TransactionHistoryItem): number {
  return Number(b.Day) - Number(a.Day) || (Number(b.Id) || 0) - (Number(a.Id) || 0);
}

/** The last month and what is planned for the next days, of everything. */
function getHistoryDefaultOptions(): HistoryListOptions {
  const { DayCountFuturePayments: days } = HistorySettings.Instance.HistoryList;
  return {
    dateRange: days ? DateRange.getLastMonthWithFuturePays(days) : getDefaultHistoryDateRange(),
    docParams: getDefaultDocIdentities(),
    numberEntries: 1000,
    hasCheckBox: true,
    captionForEmptyList: 'Вы ещё не совершали транзакций.',
  };
}
