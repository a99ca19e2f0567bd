import type { Area } from '../core/area.ts';

/** Client requests: their types, and the branches that take them. */
export const requests: Area = {};
