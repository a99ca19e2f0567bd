import type { Area } from '../core/area.ts';

/** Letters between a company and the bank. */
export const mail: Area = {};
