import { FormControlsSettings } from '@/core/settings';
import { ControlModel } from './control-model';
import { ControlType } from './control-type';
import type { ProductItem, SelectProductOptions } from './select-product-control-model';

/** The choice of several products; without a value all of them are meant. */
export class SelectProductListControlModel<Item extends ProductItem = ProductItem> extends ControlModel<
  readonly Item[] | null,
  readonly Item[],
  SelectProductOptions<Item>
> {
  constructor(
    name: string,
    value?: readonly Item[] | null,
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
