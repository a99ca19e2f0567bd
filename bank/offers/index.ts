import type { Area } from '../core/area.ts';

/** What the bank advertises. */
export const offers: Area = {};
