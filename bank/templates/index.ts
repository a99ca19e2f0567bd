import type { Area } from '../core/area.ts';
import { templateRoutes } from './templates.ts';

/** Templates of payments, and plans to pay by them. */
export const templates: Area = { routes: [templateRoutes] };
