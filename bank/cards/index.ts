import type { Area } from '../core/area.ts';

/** Blocking, limits and new cards. */
export const cards: Area = {};
