/*
 * Gives plates their input and the two ways to leave them; both go through `ProductActionService`,
 * so a plate does no navigation itself.
 */
import { Directive, inject, input } from '@angular/core';
import { ProductActionService } from '../actions/product-action-service';
import { ProductAction } from '../models/product-action';
import type { ProductBaseModel } from '../models/product-base-model';
import type { ProductViewModel } from './product-view-model';

/** What shows one product and leads to its page. */
@Directive()
export abstract class ProductItemBase<Product extends ProductBaseModel = ProductBaseModel> {
  /**
   * Required inputs throw when read before Angular sets them, so subclasses can't use this in a
   * constructor.
   */
  readonly model = input.required<ProductViewModel<Product>>();

  private readonly productActionService = inject(ProductActionService);

  protected openProduct(): void {
    this.productActionService.handleProductAction(this.model().Model, ProductAction.select);
  }

  /**
   * The plate's own product goes first, the overdraft as the target.
   */
  protected openOverdraft(overdraft: ProductBaseModel): void {
    this.productActionService.handleProductAction(
      this.model().Model,
      ProductAction.direct_to_overdraft,
      overdraft,
    );
  }
}
