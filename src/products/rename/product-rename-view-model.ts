/*
 * Reads the rows and the status once, on construction, so later changes to the product don't reach
 * them.
 */
import type { ProductRequisitesViewModel, RequisitesRow } from '../requisites/product-requisites-view-model';
import { ProductAliasForm } from './product-alias-form';

/** A product's information together with the form that renames it. */
export class ProductRenameViewModel {
  readonly InfoTable: readonly RequisitesRow[];
  readonly Status: string;
  readonly Form = new ProductAliasForm();

  constructor(product: ProductRequisitesViewModel) {
    this.InfoTable = [...product.InfoTable];
    this.Status = product.Model.Status;
    // The shown title is the base value, so leaving it untouched submits nothing.
    this.Form.fromModel(product.Title);
  }
}
