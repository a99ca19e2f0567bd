import type { Area } from './bank.ts';

export const session: Area = {
  'GET rest/corp/ping': () => ({}),
  'POST rest/corp/ping': ({ user }) => ({ passwordExpired: user.passwordExpired, userIdentity: user.login }),
};
