import { Component, output } from '@angular/core';
import { LoadedComponent } from '@/ui/shell';
import type { ProductActionCode } from '../models/product-action';
import { ProductListBase } from './product-list-base';
import { ProductTableComponent } from './product-table';

/** All of the company's products in a table. The hidden ones stand in it too, so that they can be shown again. */
@Component({
  selector: 'product-list',
  imports: [LoadedComponent, ProductTableComponent],
  template: `
    <vn-loaded [data]="data" failedTitle="Не удалось загрузить продукты" [partialTitle]="partialTitle()">
      <product-table
        [products]="products()"
        [productInited]="!data.isLoading()"
        (createProduct)="createProduct.emit($event)"
      />
    </vn-loaded>
  `,
})
export class ProductListComponent extends ProductListBase {
  /** The kind of product that the user wants to add. */
  readonly createProduct = output<ProductActionCode>();
}
