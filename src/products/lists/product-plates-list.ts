import { Component, inject, input, output } from '@angular/core';
import { LoadedComponent } from '@/ui/shell';
import type { ProductBaseModel } from '../models/product-base-model';
import type { ProductType } from '../models/product-type';
import { ProductVisibilityService } from '../visibility/product-visibility-service';
import { ProductListBase } from './product-list-base';
import { ProductPlatesComponent } from './product-plates';

/** The company's products as slides, without those that the user has hidden. */
@Component({
  selector: 'product-plates-list',
  imports: [LoadedComponent, ProductPlatesComponent],
  template: `
    <vn-loaded
      [data]="data"
      failedTitle="Не удалось загрузить продукты"
      emptyTitle="Продуктов пока нет"
      emptyIcon="wallet"
      [isEmpty]="!products().length && !partialTitle()"
      [partialTitle]="partialTitle()"
    >
      <product-plates [products]="products()" [id]="id()" (slideChanged)="changedId.emit($event.Id)" />
    </vn-loaded>
  `,
})
export class ProductPlatesListComponent extends ProductListBase {
  /** The product to start at. */
  readonly id = input<string>();
  /** Only products of this kind are shown. */
  readonly type = input<ProductType>();
  /** The product to which the user has slid. */
  readonly changedId = output<string>();

  private readonly visibility = inject(ProductVisibilityService).getVisibilityOptions();

  protected override filterProducts(products: readonly ProductBaseModel[]): ProductBaseModel[] {
    const type = this.type();
    return this.visibility.Value.filterProducts(products).filter(
      ({ ProductType }) => !type || ProductType === type,
    );
  }
}
