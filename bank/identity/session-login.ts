/*
 * Opens a session by storing the user and a CSRF token under a new id, and ends it by deleting
 * that entry. The id travels in a cookie, the token in a header.
 */
import { Answer } from '../bank.ts';
import type { Routes } from '../core/area.ts';
import { Logins, newSecret, sessionIdOf } from '../core/logins.ts';

const cookie = (value: string) => `SESSION=${value}; Path=/api; HttpOnly; SameSite=Strict`;

export const sessionLogin: Routes = {
  'POST rest/corp/login': ({ bank, user }) => {
    const id = newSecret();
    const csrfToken = newSecret();
    bank.get(Logins).sessions.set(id, { user, csrfToken });
    return new Answer(200, {}, { 'Set-Cookie': cookie(id), 'X-CSRF-TOKEN': csrfToken });
  },

  'GET rest/corp/logout': ({ bank, request }) => {
    bank.get(Logins).sessions.delete(sessionIdOf(request));
    // A browser drops a cookie only if name and path match, hence the shared helper.
    return new Answer(200, {}, { 'Set-Cookie': `${cookie('')}; Max-Age=0` });
  },
};
