import type { Area } from '../core/area.ts';
import { settingsFile } from './app-settings.ts';

/** The settings that apps start with. */
export const appSettings: Area = { routes: settingsFile };
