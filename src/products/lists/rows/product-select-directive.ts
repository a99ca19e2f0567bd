import { Directive, computed, inject, input, output } from '@angular/core';
import type { ProductActionCode } from '../../models/product-action';
import type { ProductBaseModel } from '../../models/product-base-model';
import type { ProductViewModel } from '../../views/product-view-model';
import { ProductVisibilityService } from '../../visibility/product-visibility-service';

/** A row of a table of products. It reports what the user chose and leaves the doing to the table. */
@Directive()
export abstract class ProductSelectDirective<
  Product extends ProductBaseModel,
  View extends ProductViewModel<Product>,
> {
  readonly model = input.required<Product>();
  /** The tapped product: the row's own, or one that it shows with it. */
  readonly selectOn = output<ProductBaseModel>();
  readonly menuSelect = output<ProductActionCode>();

  /** Made anew whenever a product is hidden or shown. */
  protected readonly viewModel = computed(() => this.visibility.Value && this.createViewModel(this.model()));

  private readonly visibility = inject(ProductVisibilityService).getVisibilityOptions();

  /** Makes what the row draws; the view's `ProductActions` are the row's menu. */
  protected abstract createViewModel(product: Product): View;
}
