import { computed, signal } from '@angular/core';
import { HistorySettings } from '@/core/settings';
import { DateUtils, stopEvent, uniqueBy } from '@/core/utilities';
import { DocumentType } from '@/documents/basic';
import { ProductBaseModel, ProductSelectItem } from '@/products';
import {
  AmountControlModel,
  CheckboxControlModel,
  ControlModel,
  DateRange,
  DateRangeControlModel,
  FormManagerBase,
  FormOptions,
  PeriodPresets,
  SelectControlModel,
  SelectItem,
  SelectProductListControlModel,
  TextControlModel,
  checkMoreOrEqual,
} from '@/ui/forms/basic';
import type { TransactionHistoryItem } from '../items/transaction-history-item';
import type { HistoryListOptions } from '../list/history-list-options';
import { HistoryRequestFilter, createRequestFilter, isSameFilter } from './history-request-filter';

/** A tab above a list. */
export interface HistoryTab {
  readonly Name: string;
  readonly Value: string;
}

/** What of a list's options its filter begins with. */
export type HistoryFilterStart = Pick<
  HistoryListOptions,
  'dateRange' | 'statusType' | 'corrType' | 'templateId' | 'hideCustomRange'
>;

const documentKinds = [
  new SelectItem(DocumentType.doc_platpor, 'Платёжное поручение'),
  new SelectItem(DocumentType.doc_payment_request_outgoing, 'Платёжное требование'),
  new SelectItem(DocumentType.doc_platpor_curr, 'Валютный перевод'),
  new SelectItem(DocumentType.doc_currbuy, 'Покупка валюты'),
  new SelectItem(DocumentType.doc_currsell, 'Продажа валюты'),
];

/** Choices of which the first lets everything through. */
export const choices = (all: string, items: readonly SelectItem[] = []) => [
  new SelectItem(null, all),
  ...items,
];

/** What the user wants to see of a history. Whoever reads it in a template or a computed value follows its changes. */
export class HistoryFilterModel extends FormManagerBase<HistoryRequestFilter> {
  /** The tabs; a list may have its own. */
  StatusType: readonly HistoryTab[] = [
    { Name: 'Все', Value: 'all' },
    { Name: 'На подпись', Value: 'not_signed' },
    { Name: 'Входящие', Value: 'incoming' },
    { Name: 'Исходящие', Value: 'outgoing' },
    { Name: 'Отклоненные', Value: 'decline' },
  ];

  readonly period = new DateRangeControlModel('DateRange', null, {
    label: 'Дата операции',
    showLabel: false,
    autoApply: false,
  });
  readonly kind = new SelectControlModel('SelectType', null, [], { placeholder: 'Тип' });
  readonly claimKind = new SelectControlModel('SelectClaimsType', null, choices('Все заявки'), {
    label: '',
    placeholder: 'Все заявки',
  });
  readonly search = new TextControlModel('Search', '', { placeholder: 'Наименование или ИНН' });
  readonly products = new SelectProductListControlModel<ProductSelectItem>('Products', null, [], {
    placeholder: 'Все продукты',
  });
  readonly ignoreAmounts = new CheckboxControlModel('IgnoreAmounts', false, {
    label: 'Любая сумма',
  });
  private readonly bounds = checkMoreOrEqual();
  readonly amountFrom = new AmountControlModel('AmountFrom', null, {
    placeholder: '0,00',
    customValidators: [this.bounds.minValidator],
  });
  readonly amountTo = new AmountControlModel('AmountTo', null, {
    placeholder: '0,00',
    customValidators: [this.bounds.maxValidator],
  });

  private readonly tab = signal('all');
  private readonly direction = signal<'def' | 'left' | 'right'>('def');
  private readonly unsigned = signal(0);
  private readonly isShown = signal(false);
  private readonly current = computed(() => this.read(), { equal: isSameFilter });
  private readonly defaults = signal(createRequestFilter({ DateRange: new DateRange() }));
  /** The products that a filter has chosen before the company's were known. */
  private awaitedProducts: readonly string[] = [];

  constructor() {
    super();
    this.bounds.init(this.amountFrom.Control, this.amountTo.Control);
    this.products.ValueChanges.subscribe(() => this.setAmountCurrency());
    this.ignoreAmounts.ValueChanges.subscribe((ignored) => this.lockAmounts(ignored));
    // Both can hold the kind of a filter that was put back, but a page has only one of them: its choice counts.
    this.kind.ValueChanges.subscribe(() => this.claimKind.setSilently(null));
    this.claimKind.ValueChanges.subscribe(() => this.kind.setSilently(null));
  }

  /** The active tab. */
  get ActiveStatus(): string {
    return this.tab();
  }

  /** From which side the tab's content comes. */
  get TabState(): 'def' | 'left' | 'right' {
    return this.direction();
  }

  /** How many operations wait for a signature. */
  get NoSigned(): number {
    return this.unsigned();
  }

  /** What the list began with. */
  get Defaults(): HistoryRequestFilter {
    return this.defaults();
  }

  /** The filter's panel is open, on pages that have one. */
  get ShowFilter(): boolean {
    return this.isShown();
  }

  /** The currency of the amount bounds; empty when the chosen products have different ones. */
  get AmountCurrency(): string {
    return this.amountFrom.Currency ?? '';
  }

  /** The user has narrowed or changed what shows, the tab aside. */
  get IsChange(): boolean {
    return !isSameFilter({ ...this.toModel(), StatusType: '' }, { ...this.Defaults, StatusType: '' });
  }

  /** Begins with a period; called again, it begins anew. */
  override initialize(start: FormOptions & HistoryFilterStart): void {
    const { dateRange, statusType, corrType, templateId, hideCustomRange = true } = start;
    const { DocumentTypes } = HistorySettings.Instance.Basic;
    this.kind.ListItems = choices(
      'Все операции',
      documentKinds.filter(({ Value }) => DocumentTypes.includes(`${Value}`)),
    );
    this.period.replaceOptions({ hideCustomRange });
    this.offerPeriods(dateRange);
    this.defaults.update((defaults) => ({
      ...defaults,
      DateRange: dateRange,
      StatusType: statusType ?? this.StatusType[0].Value,
      CorrType: corrType,
      TemplateId: templateId,
    }));
    this.resetFilter();
    super.initialize();
  }

  /** Another day has come since `former`, and the list begins with another period. What the user has chosen keeps its first day. */
  movePeriod(dateRange: DateRange, former: Date): void {
    const chosen = this.toModel().DateRange;
    const usual = this.Defaults.DateRange;
    const isChosen = !DateRange.compareDatesRenge(chosen, usual);
    const kept =
      DateUtils.toCompactDate(chosen.To) === DateUtils.toCompactDate(usual.To)
        ? new DateRange({ from: chosen.From, to: dateRange.To })
        : chosen.keptUpFrom(former);
    this.offerPeriods(dateRange);
    this.defaults.update((defaults) => ({ ...defaults, DateRange: dateRange }));
    this.period.setValue(isChosen ? kept : dateRange);
  }

  /** Offers the company's products and keeps the choice among them. */
  setProducts(products: readonly ProductBaseModel[]): void {
    const chosen = [...this.awaitedProducts, ...this.toModel().Accounts.map(({ Id }) => Id)];
    this.products.ListItems = ProductSelectItem.prepareBaseData(products);
    this.chooseProducts(chosen);
  }

  /** The filter as requests take it: the same object as long as it means the same. */
  override toModel(): HistoryRequestFilter {
    return this.current();
  }

  /** Puts back what `toModel` gave. */
  override fromModel(model: HistoryRequestFilter): void {
    const { DateRange: range, DocType = null } = model;
    this.period.setValue(range);
    this.kind.setSilently(DocType);
    this.claimKind.setSilently(DocType);
    this.search.setValue(model.Search);
    this.chooseProducts(model.Accounts.map(({ Id }) => Id));
    this.amountFrom.setValue(model.AmountFrom ?? null);
    this.amountTo.setValue(model.AmountTo ?? null);
    this.ignoreAmounts.setValue(model.IgnoreAmounts);
    this.tab.set(model.StatusType);
  }

  /** Back to what the list began with. */
  resetFilter(): void {
    this.fromModel(this.Defaults);
  }

  /** Opens or closes the panel; without an argument it does the other. */
  toggleShowFilter(show = !this.ShowFilter): void {
    this.isShown.set(show);
  }

  /** The user chose a tab. */
  selectedType(value: string, event?: Event): void {
    stopEvent(event);
    const [before, now] = [this.tab(), value].map((name) =>
      this.StatusType.findIndex(({ Value }) => Value === name),
    );
    if (before !== now) {
      this.direction.set(now > before ? 'right' : 'left');
      this.tab.set(value);
    }
  }

  /** Learns what has been read: how many documents wait, and which kinds of requests there are. */
  setItems(items: readonly TransactionHistoryItem[]): void {
    this.unsigned.set(items.filter(({ ForSign }) => ForSign).length);
    const requests = uniqueBy(
      items.filter(({ Model, DocType }) => Model?.Title && DocType),
      ({ DocType }) => DocType,
    );
    this.claimKind.ListItems = choices(
      'Все заявки',
      requests.map(({ Model, DocType }) => new SelectItem(DocType, Model?.Title ?? '')),
    );
  }

  /** How the filter calls a kind of documents. */
  getKindName(kind: DocumentType): string {
    const kinds = [...this.kind.ListItems, ...this.claimKind.ListItems];
    return kinds.find(({ Value }) => Value === kind)?.Name ?? '';
  }

  protected override getControls(): ControlModel[] {
    return [
      this.period,
      this.kind,
      this.claimKind,
      this.search,
      this.products,
      this.ignoreAmounts,
      this.amountFrom,
      this.amountTo,
    ];
  }

  protected read(): HistoryRequestFilter {
    const chosen = this.products.CurrentValue ?? [];
    return {
      ...this.defaults(),
      DateRange: this.period.CurrentValue ?? this.defaults().DateRange,
      StatusType: this.tab(),
      DocType: (this.kind.CurrentValue ?? this.claimKind.CurrentValue ?? undefined) as
        DocumentType | undefined,
      Search: this.search.CurrentValue ?? '',
      Accounts:
        chosen.length === this.products.ListItems.length
          ? []
          : chosen.map(({ ProductModel }) => ProductModel),
      IgnoreAmounts: this.ignoreAmounts.CurrentValue,
      AmountFrom: this.amountFrom.CurrentValue || undefined,
      AmountTo: this.amountTo.CurrentValue || undefined,
    };
  }

  /** Whoever looks further back still sees the payments that are planned, as in the list's own period. */
  private offerPeriods({ To }: DateRange): void {
    const { defaultRanges } = HistorySettings.Instance.historyFilterOptions;
    const periods = PeriodPresets.rangePickerOptions().preDefinedRanges.map(({ name, value }) => ({
      name,
      value: { start: value.start, end: To && To > value.end ? To : value.end },
    }));
    this.period.replaceOptions({ maxDate: To, preDefinedRanges: defaultRanges ?? periods });
  }

  private chooseProducts(ids: readonly string[]): void {
    const chosen = this.products.ListItems.filter(({ Id }) => ids.includes(Id));
    this.awaitedProducts = this.products.ListItems.length ? [] : ids;
    this.products.setValue(chosen.length ? chosen : null);
  }

  /** Amounts are in the currency of the chosen products, if they have one. */
  private setAmountCurrency(): void {
    const { baseAmountCurrency } = HistorySettings.Instance.historyFilterOptions;
    const [currency = baseAmountCurrency, ...others] = new Set(
      this.toModel().Accounts.map(({ Currency }) => Currency),
    );
    [this.amountFrom, this.amountTo].forEach((amount) => amount.setCurrency(others.length ? '' : currency));
  }

  private lockAmounts(locked: boolean): void {
    const amounts = [this.amountFrom, this.amountTo];
    if (amounts.some(({ Control }) => Control.invalid)) {
      amounts.forEach((amount) => amount.setValue(null));
    }
    amounts.forEach((amount) => amount.setReadonly(locked));
  }
}
