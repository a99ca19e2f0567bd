import type { Area } from './bank.ts';

export const session: Area = {
  'GET rest/corp/ping': () => ({}),
  'POST rest/corp/ping': ({ user }) => ({ passwordExpired: false, userIdentity: user.login }),
};
