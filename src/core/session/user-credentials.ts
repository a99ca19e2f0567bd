/** What proves the user to the bank. It is kept in the phone's secure store and nowhere else. */
export interface UserCredentials {
  login?: string;
  /** Proves requests until a PIN is set. */
  password?: string;
  demo?: boolean;
  /** Proves requests from this phone once it is set. */
  pin?: string;
  /** The user's name at the bank for requests that the PIN proves. */
  systemName?: string;
  pinLength?: number;
  pinCodeAttempsRemaining?: number;
  payControlKeyPassword?: string;
  payControlUserId?: string;
  /** What an identity server has granted; `expires_in` is in seconds. */
  accessToken?: string;
  refreshToken?: string;
  expires_in?: number;
  roles?: string[];
}
