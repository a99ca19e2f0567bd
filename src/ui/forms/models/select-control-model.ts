import type { ValidatorFn } from '@angular/forms';
import { regexpSelectItem } from '../rules/choice-rules';
import { ControlModel } from './control-model';
import type { ControlOptions } from './control-model';
import { ControlType } from './control-type';
import { ImageSelectItem } from './image-select-item';
import { SelectItem } from './select-item';

export interface SelectOptions extends ControlOptions {
  items?: readonly SelectItem[];
  /** Several items may be chosen. */
  multi?: boolean;
  /** The form reads the chosen item itself, not its value; of several it always reads the items. */
  disableFormatter?: boolean;
  /** A list for several offers to choose all. */
  showSelectAll?: boolean;
  /** For an order rather than a filter: only what is ticked counts, and "Сбросить" ticks nothing. */
  emptyMeansNone?: boolean;
  /** Only items of these names are listed; without any, all are. */
  itemNamesForShow?: readonly string[];
  /** The choice can be taken back. */
  isAllowClear?: boolean;
  /** The value of the chosen item has to match. */
  regexp?: string | RegExp;
}

/** A choice from a list. The field holds the chosen item (or items), the form reads its `Value`. */
export class SelectControlModel extends ControlModel<unknown, unknown, SelectOptions> {
  constructor(name: string, value?: unknown, items: readonly SelectItem[] = [], options?: SelectOptions) {
    const selected = options?.multi ? items.filter((item) => item.Selected) : [];
    super(name, ControlType.Select, value ?? (selected.length ? selected : null), { ...options, items });
  }

  override get Placeholder(): string {
    return this.settings.placeholder ?? 'Выберите';
  }

  get ListItems(): readonly SelectItem[] {
    return this.settings.items ?? [];
  }

  set ListItems(items: readonly SelectItem[]) {
    this.change({ items });
  }

  get ItemNamesForShow(): readonly string[] {
    return this.settings.itemNamesForShow ?? [];
  }

  set ItemNamesForShow(itemNamesForShow: readonly string[]) {
    this.change({ itemNamesForShow });
  }

  get Multi(): boolean {
    return !!this.settings.multi;
  }

  get ShowSelectAll(): boolean {
    return !this.EmptyMeansNone && (this.settings.showSelectAll ?? true);
  }

  get EmptyMeansNone(): boolean {
    return !!this.settings.emptyMeansNone;
  }

  get IsAllowClear(): boolean {
    return !!this.settings.isAllowClear;
  }

  /** Fills in the code that a document names, which it keeps when the list lacks that code or didn't come. */
  prefillCode(code?: string | null): void {
    if (code && !this.ListItems.some(({ Value }) => Value === code)) {
      this.ListItems = [...this.ListItems, new SelectItem(code, code)];
    }
    this.prefill(code);
  }

  hideSomeAndShowOtherItems(...values: unknown[]): void {
    this.setItemsVisibleState(false, true, values);
  }

  showSomeAndHideOtherItems(...values: unknown[]): void {
    this.setItemsVisibleState(true, false, values);
  }

  /** Says whether the items with these values show, and whether the others do. */
  setItemsVisibleState(listed: boolean, others: boolean, values: readonly unknown[]): void {
    // Copies, as several fields may offer the same items.
    this.ListItems = this.ListItems.map((item) =>
      Object.assign(Object.create(Object.getPrototypeOf(item) as object) as SelectItem, item, {
        Visible: values.includes(item.Value) ? listed : others,
      }),
    );
  }

  protected override modelFormat(value: unknown): unknown {
    if (!value) {
      return this.Multi && this.EmptyMeansNone ? [] : null;
    }
    return this.settings.disableFormatter || this.Multi ? value : (value as SelectItem).Value;
  }

  /** A plain value chooses the item that has it. Of several, no value means all, unless something has to be ticked. */
  protected override viewFormat(value: unknown): unknown {
    if (value !== null && typeof value === 'object') {
      return value;
    }
    if (this.Multi) {
      return value ? this.ListItems.filter((item) => item.Selected) : null;
    }
    const isMeant = (item: SelectItem) =>
      item instanceof ImageSelectItem ? item.FindPredicate(value) : item.Value === value;
    return this.ListItems.find(isMeant) ?? null;
  }

  protected override getValidators(options: SelectOptions): ValidatorFn[] {
    const { regexp, customValidators, ...rest } = options;
    return [
      ...super.getValidators(rest),
      ...(regexp ? [regexpSelectItem(regexp)] : []),
      ...(customValidators ?? []),
    ];
  }
}
