import type { Area } from '../core/area.ts';

/** SMS about what moves on an account. */
export const smsInforming: Area = {};
