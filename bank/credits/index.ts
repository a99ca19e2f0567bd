import type { Area } from '../core/area.ts';

/** The credits on offer, tranches and early repayment. */
export const credits: Area = {};
