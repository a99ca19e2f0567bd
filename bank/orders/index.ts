import type { Area } from '../core/area.ts';

/** What companies order from the bank. */
export const orders: Area = {};
