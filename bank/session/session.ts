import type { Routes } from '../core/area.ts';

export const ping: Routes = {
  'GET rest/corp/ping': () => ({}),
  'POST rest/corp/ping': ({ user }) => ({ passwordExpired: user.passwordExpired, userIdentity: user.login }),
};
