/*
 * Issues, renews and revokes bearer tokens in the manner of an OAuth server. A token request
 * passes the client check, then the function for its grant type names a user, and a new pair of
 * tokens is stored in Logins under the access token. One-time codes are kept apart in
 * OneTimeCodes, which the authorize route fills and two of the grants empty. Both stores live in
 * memory.
 */
import { Answer, Refusal } from '../bank.ts';
import type { Bank } from '../bank.ts';
import type { Call, Routes } from '../core/area.ts';
import { hash } from '../core/hash.ts';
import { Logins, newSecret, userOfPassword, userOfToken } from '../core/logins.ts';
import { Users } from '../core/users.ts';
import type { User } from '../core/users.ts';

type Form = Partial<Record<string, string>>;

/** Seconds. */
const tokenLife = 3600;

/** Codes that name a user once: those of the links that were sent, and those with which the bank vouches. */
export class OneTimeCodes {
  private readonly users = new Map<string, User>();

  issue(user: User): string {
    const code = newSecret();
    this.users.set(code, user);
    return code;
  }

  /**
   * The code is spent by the attempt itself, before the caller compares anything else. An unknown
   * code gives undefined.
   */
  redeem(code = ''): User | undefined {
    const user = this.users.get(code);
    this.users.delete(code);
    return user;
  }
}

/** The name under which the identity server knows a user who gives it no login. */
const aliasOf = ({ login }: User) => hash('md5', login).slice(0, 10);

/** Whom each kind of grant proves, if anybody. */
const grants: Partial<Record<string, (bank: Bank, form: Form) => User | undefined>> = {
  password: (bank, { username = '', password = '', token }) =>
    token === 'Request2026!' ? userOfPassword(bank, username, password) : undefined,

  vn: (bank, { username }) => bank.get(Users).all.find((user) => aliasOf(user) === username),

  auth_link: (bank, { username, code }) => {
    // A code sent with another user's name proves nobody and is still used up, so a second try
    // with the right name fails too.
    const user = bank.get(OneTimeCodes).redeem(code);
    return user?.login === username ? user : undefined;
  },

  on_behalf_of: (bank, { username, provider, auth_data = '' }) => {
    // The data is base64 of a text that contains the code as a JSON field. Searching by pattern
    // instead of parsing means that malformed data gives no code rather than an exception.
    const code = /"code":"([\w-]+)"/.exec(Buffer.from(auth_data, 'base64').toString('utf8'))?.[1];
    const user = bank.get(OneTimeCodes).redeem(code);
    return user && provider === 'pelmaro' && aliasOf(user) === username ? user : undefined;
  },

  // Withdrawing the old pair is what proves the user, so a refresh token serves once. The route
  // then issues the new pair.
  refresh_token: (bank, { refresh_token }) => withdraw(bank, refresh_token),
};

export const tokens: Routes = {
  'POST identity/connect/token': (call) => {
    const form = formOf(call);
    if (!isClient(form, 'vornet', 'Identity2026!')) {
      return oauthError('invalid_client');
    }
    const grant = grants[form['grant_type'] ?? ''];
    const user = grant?.(call.bank, form);
    if (!user) {
      // A known grant that proves nobody and a grant type without a function get different errors.
      return oauthError(grant ? 'invalid_grant' : 'unsupported_grant_type');
    }
    const [access_token, refresh_token] = [newSecret(), newSecret()];
    // The life is in seconds and the clock in milliseconds: 3600 becomes 3,600,000.
    const expiresAt = Date.now() + tokenLife * 1000;
    call.bank.get(Logins).tokens.set(access_token, { user, refreshToken: refresh_token, expiresAt });
    return { access_token, refresh_token, expires_in: tokenLife, token_type: 'Bearer' };
  },

  'POST identity/connect/revocation': (call) => {
    const form = formOf(call);
    if (!isClient(form, 'vornet', 'Identity2026!')) {
      return oauthError('invalid_client');
    }
    // A token that isn't found gets the same successful answer as one that was ended.
    withdraw(call.bank, form['token']);
    return {};
  },

  'GET identity/connect/userinfo': ({ bank, request }) => {
    const { login, fullName } = userOfToken(bank, request);
    return { sub: login, name: fullName, role: ['CLIENT'] };
  },

  'POST rest/corp/oauth/authorize': (call) => {
    if (!isClient(formOf(call), 'identity', 'Pelmaro2026!')) {
      throw new Refusal('1010', 'Приложение не зарегистрировано', {}, 400);
    }
    // The code goes into the same map as those of links, under the user of this call.
    return { code: call.bank.get(OneTimeCodes).issue(call.user) };
  },
};

/** Ends a refresh token with its access token, and tells whose they were. */
function withdraw(bank: Bank, refreshToken?: string): User | undefined {
  const { tokens } = bank.get(Logins);
  // Tokens are keyed by access token, so finding one by its refresh token takes a walk through all
  // entries. Deleting the entry ends both at once.
  const [accessToken = '', granted] = [...tokens].find(([, one]) => one.refreshToken === refreshToken) ?? [];
  tokens.delete(accessToken);
  return granted?.user;
}

function formOf({ request, body }: Call): Form {
  // A prefix is compared because a charset may follow the type. Any other body gives an empty
  // form, which then fails the client check.
  const isForm = request.headers['content-type']?.startsWith('application/x-www-form-urlencoded');
  return isForm ? Object.fromEntries(new URLSearchParams(body)) : {};
}

function isClient(form: Form, id: string, secret: string): boolean {
  return form['client_id'] === id && form['client_secret'] === secret;
}

function oauthError(error: string): Answer {
  return new Answer(400, { error });
}
