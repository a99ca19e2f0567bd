import { FormControlsSettings } from '@/core/settings';
import { ControlModel } from './control-model';
import type { ControlOptions } from './control-model';
import { ControlType } from './control-type';

/** A product as lists of products show it. */
export interface ProductItem {
  Id: string;
  Title: string;
  /** The user's own name for it. */
  Alias?: string;
  ProductType?: number;
  /** The product's number in the closed field, and in the list. */
  HeadNumber?: string;
  SmallNumber?: string;
  Balance?: number;
  Currency?: string;
  /** The part of the balance that has to stay. */
  Limit?: number;
  BalanceWithoutLimit?: number;
  IsDisabled?: boolean;
  Visible?: boolean;
}

export interface SelectProductOptions<Item extends ProductItem = ProductItem> extends ControlOptions {
  items?: readonly Item[];
  /** `getValue` gives the product's id. */
  returnId?: boolean;
  isAllowClear?: boolean;
  /** The money that may be spent shows under the field. */
  showLimit?: boolean;
  /** The only product there is gets chosen from the start. */
  setOneItem?: boolean;
}

/** What the choice of one product and that of several have in common. */
export class ProductsControlModel<Item extends ProductItem, Value, View> extends ControlModel<
  Value,
  View,
  SelectProductOptions<Item>
> {
  constructor(
    name: string,
    value?: Value | View | null,
    items: readonly Item[] = [],
    options?: SelectProductOptions<Item>,
  ) {
    super(name, ControlType.SelectProduct, value, { ...options, items });
  }

  override get Placeholder(): string {
    return this.settings.placeholder || FormControlsSettings.Instance.SelectProductPlaceholder;
  }

  get ListItems(): readonly Item[] {
    return this.settings.items ?? [];
  }

  set ListItems(items: readonly Item[]) {
    this.change({ items });
  }
}

/** The choice of one of the company's accounts or cards; a text stands for the product with that id. */
export class SelectProductControlModel<Item extends ProductItem = ProductItem> extends ProductsControlModel<
  Item,
  Item | string | null,
  Item
> {
  constructor(
    name: string,
    value?: Item | string | null,
    items: readonly Item[] = [],
    options?: SelectProductOptions<Item>,
  ) {
    const only = options?.setOneItem && items.length === 1 ? items[0] : null;
    super(name, value ?? only, items, options);
  }

  get IsAllowClear(): boolean {
    return !!this.settings.isAllowClear;
  }

  get ShowLimit(): boolean {
    return !!this.settings.showLimit;
  }

  /** The chosen product. */
  override get CurrentValue(): Item | null {
    return super.CurrentValue as Item | null;
  }

  /** The chosen product, or its id with the option `returnId`. */
  override getValue(): Item | string | null {
    return this.settings.returnId ? (this.CurrentValue?.Id ?? null) : this.CurrentValue;
  }

  protected override viewFormat(value?: Item | string | null): Item | null {
    return typeof value === 'string'
      ? (this.ListItems.find(({ Id }) => Id === value) ?? null)
      : (value ?? null);
  }
}
