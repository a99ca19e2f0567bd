import { WebStorage } from './web-storage';

/** In local storage: the token that a session's requests carry, under the name of its header. */
export const csrfTokenKey = 'X-CSRF-TOKEN';
/** In a `WebStorage`: the user as the identity server knows them. */
export const identityUserKey = 'application.identityuser';

/** Forgets both, even when the services that wrote them in an earlier run aren't loaded in this one. */
export function forgetLoginTraces(): void {
  new WebStorage().reset(identityUserKey);
  try {
    localStorage.removeItem(csrfTokenKey);
  } catch {
    // A browser that refuses its storage has kept nothing.
  }
}

/** Notes in local storage that the bank has just heard from the user. */
export function noteLoginTime(): void {
  try {
    localStorage.setItem('loginTime', `${Date.now()}`);
  } catch {
    // A browser may refuse its storage; nothing in the app depends on the note.
  }
}
