/*
 * Polls the bank for notices on a timer and passes each one to `deliverNotice`, while its plug-in
 * half answers the app's questions about permission and token. The two meet in the `push` shelf:
 * until `getToken` has put a token there, the timer's rounds send no request.
 */
import type { FirebaseMessagingPlugin } from '@capacitor-firebase/messaging';
import type { PushNotice } from '../phone-parts';
import { deliverNotice } from './deliver-notice';
import type { Foreground } from './foreground';
import type { NativeHalf, NativeSide } from './native-side';
import { originalFetch } from './original-fetch';
import type { PhoneControls } from './phone-controls';
import { Shelf } from './shelf';

/** Milliseconds between two questions for notices. */
const noticeInterval = 500;

/** The push service, which brings the stand-in bank's notices to every phone that has a token. */
export function pushPlugin(id: string, native: NativeSide, foreground: Foreground, phone: PhoneControls) {
  const tokens = new Shelf<string>('push');
  const fetchNotices = async () => {
    const token = tokens.get('token');
    // A failed request counts as no notices, so the next round simply asks again.
    const answer = token && (await originalFetch(`/bank/notices?token=${token}`).catch(() => undefined));
    const notices = answer && answer.ok ? ((await answer.json()) as PushNotice[]) : [];
    notices.forEach((notice) => deliverNotice(native, notice));
  };
  setInterval(() => void fetchNotices(), noticeInterval);

  const FirebaseMessaging: NativeHalf<FirebaseMessagingPlugin> = {
    checkPermissions: () => ({ receive: phone.permitsNotices ? 'granted' : 'prompt' }),
    // Goes through `foreground.ask`, so the app also hears the state changes that a system
    // question brings. A refusal is "denied" here, but "prompt" when merely checked.
    requestPermissions: () =>
      foreground.ask(() => ({ receive: phone.permitsNotices ? 'granted' : 'denied' })),
    getToken: () => {
      const token = `push-token-of-${id}`;
      tokens.set('token', token);
      return { token };
    },
  };
  return { FirebaseMessaging };
}
