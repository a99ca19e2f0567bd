import type { Area } from '../core/area.ts';
import { companyRoutes } from './companies.ts';

/** The user's companies, and what the bank knows of them. */
export const companies: Area = { routes: companyRoutes };
