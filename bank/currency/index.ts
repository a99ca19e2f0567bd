import type { Area } from '../core/area.ts';

/** Payments in other currencies, and their exchange. */
export const currency: Area = {};
