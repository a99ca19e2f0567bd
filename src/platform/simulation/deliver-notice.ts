/*
 * Turns a notice into one of two FirebaseMessaging events. Fields not named in the signature
 * travel as data; a tapped notice is passed on without title and body.
 */
import type { PushNotice } from '../phone-parts';
import type { NativeSide } from './native-side';

/** A notice arrives, or is tapped. */
export function deliverNotice(native: NativeSide, { id, title, body, isTapped, ...data }: PushNotice): void {
  if (isTapped) {
    const event = { actionId: 'tap', notification: { id, data } };
    native.notify('FirebaseMessaging', 'notificationActionPerformed', event, true);
  } else {
    const event = { notification: { id, title, body, data } };
    native.notify('FirebaseMessaging', 'notificationReceived', event, true);
  }
}
