import { clientPath, identityPath, options } from '@/core/settings';

/** The paths of the identity server. No setting changes these. */
export const IdentityEndpoints = new (options({
  Token: identityPath('connect/token'),
  Revoke: identityPath('connect/revocation'),
  UserInfo: identityPath('connect/userinfo'),
  MyInfo: identityPath('api/user/myinfo'),
  CheckByPhone: identityPath('api/user/checkbyphone'),
  RegisterClient: identityPath('api/user/register'),
  RegisterAgent: identityPath(''),
  LoginChange: identityPath('api/user/changelogin'),
  PasswordRule: identityPath('api/setting/passwordrules'),
  SaveUserUtm: identityPath('api/utm/saveUserUtm'),
  /** At the bank itself, which vouches there for the user of a session. */
  PelmaroOnBehalfOfToken: clientPath('oauth/authorize'),
}))();
