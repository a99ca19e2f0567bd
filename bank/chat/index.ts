import type { Area } from '../core/area.ts';

/** The chat with the bank's staff. */
export const chat: Area = {};
