import type { Area } from '../core/area.ts';
import { openFirstProducts } from './first-products.ts';
import { productRoutes } from './products.ts';

/** The lists of a company's products, and three months of business on them. */
export const products: Area = {
  routes: productRoutes,
  firstProducts: openFirstProducts,
};
