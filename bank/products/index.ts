import type { Area } from '../core/area.ts';
import { openFirstProducts } from './first-products.ts';
import { cardDesigns, lookUpRoutes } from './look-ups.ts';
import { productRoutes } from './products.ts';

/** The lists of a company's products, and three months of business on them. */
export const products: Area = {
  routes: [productRoutes, lookUpRoutes],
  dictionaries: { bank_bin: cardDesigns },
  firstProducts: openFirstProducts,
};
