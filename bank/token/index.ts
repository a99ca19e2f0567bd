import type { Area } from '../core/area.ts';

/** Signing with a hardware token. */
export const token: Area = {};
