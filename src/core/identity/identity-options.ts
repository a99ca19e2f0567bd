import { flag, from, settings, truthy } from '@/core/settings';

/** The ways in which the identity server hands out tokens. */
export type GrantType = 'auth_link' | 'vn' | 'on_behalf_of' | 'password' | 'refresh_token';

/** How the app names itself to the identity server. A release supplies these values; none is built in. */
export const IdentityOptions = settings('identityRequestService', {
  ClientId: from('client_id', truthy<string>()),
  ClientSecret: from('client_secret', truthy<string>()),
  Scope: truthy<string>(),
  /** The way that `login` takes. */
  GrantType: from('grant_type', truthy<GrantType>('vn')),
  /** Goes along with a login and password. */
  RequestToken: from('request_token', truthy<string>()),

  /** How it names itself to the bank, which vouches for the user in the grant "on_behalf_of". */
  PelmaroClientId: from('pelmaro_client_id', truthy<string>()),
  PelmaroClientSecret: from('pelmaro_client_secret', truthy<string>()),
  PelmaroScope: from('pelmaro_scope', truthy<string>()),

  PasswordExpirationDateOnServer: from('password_expiration_date_on_server', truthy<string>()),
  WithCredentialsRequest: flag(),
});
