import type { Area } from '../core/area.ts';

/** Employees and payrolls. */
export const salary: Area = {};
