import type { Area } from '../core/area.ts';

/** The deposits on offer, and opening one. */
export const deposits: Area = {};
