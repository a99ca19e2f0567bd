import type { Area } from '../core/area.ts';
import { notices } from './notices.ts';

/** Push notices. */
export const push: Area = { routes: [notices] };
