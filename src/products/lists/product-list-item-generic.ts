import { NgComponentOutlet } from '@angular/common';
import { Component, InjectionToken, Type, computed, inject, input } from '@angular/core';
import type { ProductBaseModel } from '../models/product-base-model';
import type { ProductType } from '../models/product-type';

/** The components that show one kind of product, by their names. Each takes the input `product`. */
export interface ProductItems {
  readonly Type: ProductType;
  readonly Components: Readonly<Record<string, Type<unknown> | undefined>>;
}

/** Filled with `multi: true`. Of several entries for one kind the first holds. */
export const ProductItemRegistry = new InjectionToken<readonly ProductItems[]>('ProductItemRegistry');

/** Shows a product with the component that is registered for its kind under this name; without one, nothing. */
@Component({
  selector: 'vn-product-list-item-generic',
  imports: [NgComponentOutlet],
  template: `<ng-container *ngComponentOutlet="component(); inputs: { product: model() }" />`,
})
export class ProductListItemGenericComponent {
  readonly name = input('');
  readonly model = input<ProductBaseModel>();

  protected readonly component = computed(() => {
    const entry = this.registry.find(({ Type }) => Type === this.model()?.ProductType);
    return entry?.Components[this.name()] ?? null;
  });

  private readonly registry = inject(ProductItemRegistry, { optional: true }) ?? [];
}
