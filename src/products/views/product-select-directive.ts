import { Directive, output } from '@angular/core';
import type { Signal } from '@angular/core';
import type { ProductActionCode } from '../models/product-action';
import type { ProductBaseModel } from '../models/product-base-model';
import type { ProductViewModel } from './product-view-model';

/** A row of a table of products. It reports what the user chose and leaves the doing to the table. */
@Directive()
export abstract class ProductSelectDirective<Product extends ProductBaseModel = ProductBaseModel> {
  readonly selectOn = output<Product>();
  readonly menuSelect = output<ProductActionCode>();

  protected abstract readonly viewModel: Signal<ProductViewModel<Product> | undefined>;

  select(product: Product): void {
    this.selectOn.emit(product);
  }

  selectMenu(action: ProductActionCode): void {
    if (this.viewModel()) {
      this.menuSelect.emit(action);
    }
  }
}
