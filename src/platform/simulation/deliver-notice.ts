import type { PushNotice } from '../phone-parts';
import type { NativeSide } from './native-side';

/** A notice arrives, or is tapped. */
export function deliverNotice(native: NativeSide, { id, title, body, isTapped, ...data }: PushNotice): void {
  const [event, content] = isTapped
    ? ['notificationActionPerformed', { actionId: 'tap', notification: { id, data } }]
    : ['notificationReceived', { notification: { id, title, body, data } }];
  native.notify('FirebaseMessaging', event as string, content as object, true);
}
