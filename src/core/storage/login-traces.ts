import { WebStorage, withStorage } from './web-storage';

/** In local storage: the token that a session's requests carry, under the name of its header. */
export const csrfTokenKey = 'X-CSRF-TOKEN';
/** In a `WebStorage`: the user as the identity server knows them. */
export const identityUserKey = 'application.identityuser';

/** Forgets both, even when the services that wrote them in an earlier run aren't loaded in this one. */
export function forgetLoginTraces(): void {
  new WebStorage().reset(identityUserKey);
  withStorage('localStorage', (storage) => storage.removeItem(csrfTokenKey));
}

/** Notes in local storage that the bank has just heard from the user. Nothing in the app depends on it. */
export function noteLoginTime(): void {
  withStorage('localStorage', (storage) => storage.setItem('loginTime', `${Date.now()}`));
}
