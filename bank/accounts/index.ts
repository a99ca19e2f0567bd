import type { Area } from '../core/area.ts';

/** What can be done with an account. */
export const accounts: Area = {};
