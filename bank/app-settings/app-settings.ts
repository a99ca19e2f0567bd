import type { Routes } from '../core/area.ts';

/** What the bank tells every app when it starts. */
export class AppSettings {
  mobileSettings: { customLogo: boolean; mobileVersion?: string; mobileVersionUrl?: string } = {
    customLogo: false,
  };
  user = { basic: {} as { employersIdChatAvailable?: string[] } };
}

export const settingsFile: Routes = {
  'GET /settings/vornet-settings.json': ({ bank }) => bank.get(AppSettings),
};
