import type { FirebaseMessagingPlugin, Notification } from '@capacitor-firebase/messaging';
import { registerPlugin } from '@capacitor/core';
import { map, merge, share } from 'rxjs';
import { listen } from './listen';
import type { Push, PushNotice } from './phone-parts';
import { waitForToken } from './push-token';

interface NotificationEvent {
  notification: Notification;
}

/** Only the phone's side of this plug-in is used. Its own script would bring the push service for browsers along. */
const FirebaseMessaging = registerPlugin<FirebaseMessagingPlugin>('FirebaseMessaging');

export const nativePush: Push = {
  isPermitted: async () => (await FirebaseMessaging.checkPermissions()).receive === 'granted',
  askPermission: async () => (await FirebaseMessaging.requestPermissions()).receive === 'granted',
  token: () => waitForToken(FirebaseMessaging.getToken()),
  notices: merge(
    listen<NotificationEvent>((heard) => FirebaseMessaging.addListener('notificationReceived', heard)).pipe(
      map(({ notification }) => toPushNotice(notification, false)),
    ),
    listen<NotificationEvent>((heard) =>
      FirebaseMessaging.addListener('notificationActionPerformed', heard),
    ).pipe(map(({ notification }) => toPushNotice(notification, true))),
  ).pipe(share()),
};

function toPushNotice({ id, title, body, data }: Notification, isTapped: boolean): PushNotice {
  return { id, title, body, ...(data as object), isTapped };
}
