import { InjectionToken } from '@angular/core';
import { ApiPaths, UserSettings } from '@/core/settings';
import { DigestType } from './digest';

/** How and where the user is proven to the bank. The addresses follow the settings and the demo mode. */
export class AuthEndpointOptions {
  constructor(readonly digestType: DigestType = 'SPINDigest') {}

  get pingEndpoint(): string {
    return ApiPaths.Ping;
  }

  get loginEndpoint(): string {
    return UserSettings.Instance.EndPoints.Login;
  }

  get logoutEndpoint(): string {
    return UserSettings.Instance.EndPoints.Logout;
  }
}

export const AUTHORIZED_REQUEST_OPTIONS = new InjectionToken<AuthEndpointOptions>(
  'AUTHORIZED_REQUEST_OPTIONS',
  {
    providedIn: 'root',
    factory: () => new AuthEndpointOptions(),
  },
);
