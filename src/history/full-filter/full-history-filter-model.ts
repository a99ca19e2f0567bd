import { HistorySettings } from '@/core/settings';
import { CurrencyCodes, distinctValues } from '@/core/utilities';
import { ProductSelectItem } from '@/products';
import type { ProductBaseModel } from '@/products';
import { ControlModel, SelectControlModel, SelectItem, SelectProductControlModel } from '@/ui/forms';
import { HistoryFilterModel, choices } from '../filter/history-filter-model';
import type { HistoryTab } from '../filter/history-filter-model';
import type { HistoryRequestFilter } from '../filter/history-request-filter';
import type { TransactionHistoryItem } from '../items/transaction-history-item';
import { SignStatusCounterModel } from './sign-status-counter-model';

const directions = choices('Все', [
  new SelectItem('outgoing', 'Расход'),
  new SelectItem('incoming', 'Доход'),
]);
const stages = choices('Все', [
  new SelectItem('end', 'Исполнено'),
  new SelectItem('process', 'В обработке'),
  new SelectItem('decline', 'Ошибка'),
]);

/** A filter that also goes by direction, status, currency and a single product, and counts more of its tabs. */
export class FullHistoryFilterModel extends HistoryFilterModel {
  override StatusType: readonly HistoryTab[] = [
    { Name: 'Все', Value: 'all' },
    { Name: 'Входящие', Value: 'incoming' },
    { Name: 'Исходящие', Value: 'outgoing' },
    { Name: 'На подпись', Value: 'not_signed' },
    { Name: 'Будущие', Value: 'for_send' },
    { Name: 'Отклоненные', Value: 'decline' },
  ];

  private readonly options = HistorySettings.Instance.historyFilterOptions;
  private readonly counter = new SignStatusCounterModel();

  readonly positive = new SelectControlModel(
    'SelectPositive',
    null,
    toItems(this.options.selectPositiveOperation) ?? directions,
    { label: 'Тип операции', placeholder: 'Выберите тип' },
  );
  readonly status = new SelectControlModel(
    'SelectStatusOperation',
    null,
    toItems(this.options.selectStatusOperation) ?? stages,
    { label: 'Статус операции', placeholder: 'Выберите статус' },
  );
  readonly currency = new SelectControlModel('CurrCodes', null, choices('Все валюты'), {
    label: '',
    placeholder: 'Все',
  });
  /** The single product, used only while none of `products` is chosen. */
  readonly product = new SelectProductControlModel<ProductSelectItem>('Product', null, [], {
    placeholder: 'Продукт',
  });

  constructor() {
    super();
    this.search.setOptions({ placeholder: 'Название операции' });
  }

  get Incoming(): number {
    return this.counter.count(({ Amount }) => Amount !== undefined && Amount >= 0);
  }

  /** Without those that wait for a signature. */
  get Outgoing(): number {
    return this.counter.count(({ Amount = 0, ForSign }) => Amount < 0 && !ForSign);
  }

  get Decline(): number {
    return this.counter.Decline;
  }

  override get Defaults(): HistoryRequestFilter {
    const { useFirstValueAsDefault } = this.options;
    return {
      ...super.Defaults,
      Positive: useFirstValueAsDefault ? firstOf(this.positive) : undefined,
      StatusOperation: useFirstValueAsDefault ? firstOf(this.status) : undefined,
      // A reset leaves the currency as it is.
      CurrCode: valueOf(this.currency),
    };
  }

  override setProducts(products: readonly ProductBaseModel[]): void {
    super.setProducts(products);
    this.product.ListItems = ProductSelectItem.prepareBaseData(products);
    this.product.setValue(this.product.CurrentValue?.Id);
  }

  override fromModel(model: HistoryRequestFilter): void {
    super.fromModel(model);
    const { Positive, StatusOperation } = this.options.useFirstValueAsDefault ? this.Defaults : model;
    this.positive.setValue(Positive ?? null);
    this.status.setValue(StatusOperation ?? null);
    this.currency.setValue(model.CurrCode ?? null);
    this.product.setValue(null);
    this.followTab();
  }

  override selectedType(value: string, event?: Event): void {
    super.selectedType(value, event);
    this.followTab();
  }

  override setItems(items: readonly TransactionHistoryItem[]): void {
    super.setItems(items);
    this.counter.checkSigned(items);
    this.setCurrCodes(distinctValues(items.flatMap(({ CurrCodes }) => CurrCodes)));
  }

  /** Offers these currencies, given by their numbers; without any the choices stay. */
  setCurrCodes(codes: readonly string[]): void {
    if (codes.length) {
      const currencies = codes.map((code) => new SelectItem(code, CurrencyCodes.BaseCode[code] ?? code));
      this.currency.ListItems = choices('Все валюты', currencies);
    }
  }

  protected override getControls(): ControlModel[] {
    return [...super.getControls(), this.positive, this.status, this.currency, this.product];
  }

  protected override read(): HistoryRequestFilter {
    const filter = super.read();
    const single = this.product.CurrentValue?.ProductModel;
    return {
      ...filter,
      Accounts: single && !filter.Accounts.length ? [single] : filter.Accounts,
      Positive: valueOf(this.positive),
      StatusOperation: valueOf(this.status),
      CurrCode: valueOf(this.currency),
    };
  }

  /** The status can be chosen only on the tab "Все". */
  private followTab(): void {
    const isNarrowed = this.ActiveStatus !== 'all';
    if (isNarrowed) {
      this.status.setValue(this.status.ListItems[0]);
    }
    this.status.setReadonly(isNarrowed);
  }
}

function toItems(given?: readonly { Name: string; Value?: string | null }[]): SelectItem[] | undefined {
  return given?.map(({ Name, Value }) => new SelectItem(Value || null, Name));
}

function valueOf<Value extends string>(select: SelectControlModel): Value | undefined {
  return (select.CurrentValue ?? undefined) as Value | undefined;
}

function firstOf<Value extends string>({ ListItems }: SelectControlModel): Value | undefined {
  return (ListItems.at(0)?.Value ?? undefined) as Value | undefined;
}
