import { inject } from '@angular/core';
import { routeParameters } from '@/core/navigation';
import { CreditLineModel, ProductService, ProductType } from '@/products';
import { CompanyData } from '@/user';

/** Loads the line that the address names by its id or its account's number. */
export function creditLineData(): CompanyData<CreditLineModel | undefined> {
  const productService = inject(ProductService);
  const id = routeParameters().params['id'] ?? '';
  return new CompanyData({
    load: () => productService.findProduct(ProductType.CreditLine, id),
    reloadOn: productService.onProductChange(),
  });
}
