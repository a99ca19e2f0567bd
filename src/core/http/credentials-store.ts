import { Observable } from 'rxjs';

/** What proves a request: the password, or a PIN with the name that the bank gave the user for this phone. */
export interface Credentials {
  login?: string;
  password?: string;
  pin?: string;
  systemName?: string;
}

/** Where requests find who is logged in. The session provides it. */
export abstract class CredentialsStore {
  /** A PIN was set in this run: a bank that doesn't know the phone has forgotten it since. */
  abstract readonly isCheckDeviceNotRegistered: boolean;
  abstract get(): Observable<Credentials | null>;
  abstract set(credentials: Credentials): Observable<unknown>;
}
