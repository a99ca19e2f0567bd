import { ProductsControlModel } from './select-product-control-model';
import type { ProductItem } from './select-product-control-model';

/** The choice of several products; without a value all of them are meant. */
export class SelectProductListControlModel<
  Item extends ProductItem = ProductItem,
> extends ProductsControlModel<Item, readonly Item[] | null, readonly Item[]> {}
