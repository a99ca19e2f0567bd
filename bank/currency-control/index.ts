import type { Area } from '../core/area.ts';

/** Contracts with non-residents, and the documents about them. */
export const currencyControl: Area = {};
