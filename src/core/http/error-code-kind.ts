/** Error codes that the app reacts to: the bank's own, and below zero those that only the app gives. */
export enum ErrorCodeKind {
  /** Too many wrong codes. Ask `isUserBlocked`: the bank has two codes for it. */
  UserBlocked = 105,
  /** Wrong login or password. */
  AuthError = 1000,
  /** The bank doesn't know this phone, so its PIN is worth nothing. */
  DeviceNotRegistered = 2002,
  Unknown = -1,
  CryptoProviderNotLoggedIn = -2,
  CryptoTokenNotFound = -3,
  /** There is no such thing: asking again doesn't help. Ask `isNotFound`: the bank has codes of its own for it. */
  NotFound = -4,
}

export function isNotFound(code: number | undefined): boolean {
  return code === ErrorCodeKind.NotFound || code === 3005 || code === 3014;
}

export function isUserBlocked(code: number | undefined): boolean {
  return code === ErrorCodeKind.UserBlocked || code === 1005;
}
