import type { Area } from '../core/area.ts';

/** Offices and cash machines. */
export const offices: Area = {};
