/*
 * Loads the active company's products for the views derived from it, and reloads them on product
 * changes. Subclasses narrow the list by overriding one method.
 */
import { Directive, computed, inject } from '@angular/core';
import { tap } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { CompanyData } from '@/user';
import type { ProductBaseModel } from '../models/product-base-model';
import { ProductService } from '../product-service';

/** A view of the active company's products that follows their changes. */
@Directive()
export abstract class ProductListBase {
  private readonly productService = inject(ProductService);

  protected readonly data = new CompanyData({
    load: () =>
      this.productService.getList({ separately: true, withTransfers: true }).pipe(
        tap(({ IsComplete, AllProducts }) => {
          // An incomplete answer without products counts as a failure; with some products it
          // passes and sets the partial title. A complete but empty answer is valid.
          if (!IsComplete && !AllProducts.length) {
            throw ErrorModel.create('Во время загрузки произошла ошибка.');
          }
        }),
      ),
    reloadOn: this.productService.onProductChange(),
  });
  /**
   * Computed lazily, so a subclass's fields are ready when its filter runs, and signals read in
   * that filter trigger a new run.
   */
  protected readonly products = computed(() => this.filterProducts(this.data.value()?.AllProducts ?? []));
  protected readonly partialTitle = computed(() =>
    this.data.value()?.IsComplete === false ? 'Загрузились не все продукты.' : '',
  );

  /** The products that this view shows, of all that the company has. */
  protected filterProducts(products: readonly ProductBaseModel[]): readonly ProductBaseModel[] {
    return products;
  }
}
