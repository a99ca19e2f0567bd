import type { Area } from '../core/area.ts';
import { statementRoutes } from './statements.ts';

/** Statements, on the screen and as files. */
export const statements: Area = { routes: statementRoutes };
