import type { PushNotificationsPlugin } from '@capacitor/push-notifications';
import type { PushNotice } from '../phone-parts';
import type { Foreground } from './foreground';
import type { NativeHalf, NativeSide } from './native-side';
import { fetchOutside } from './outside';
import type { PhoneControls } from './phone-controls';

const name = 'PushNotifications';
/** Milliseconds between two questions for notices. */
const noticeInterval = 500;

/** Brings the stand-in bank's notices to this phone, as a push service does. */
export function pushPlugin(id: string, native: NativeSide, foreground: Foreground, phone: PhoneControls) {
  const token = `push-token-of-${id}`;
  let poll: ReturnType<typeof setInterval> | undefined;
  const fetchNotices = async () => {
    const answer = await fetchOutside(`/bank/notices?token=${token}`).catch(() => undefined);
    const notices = answer?.ok ? ((await answer.json()) as PushNotice[]) : [];
    notices.forEach((notice) => deliverNotice(native, notice));
  };
  const PushNotifications: NativeHalf<PushNotificationsPlugin> = {
    checkPermissions: () => ({ receive: phone.permitsNotices ? 'granted' : 'prompt' }),
    requestPermissions: () =>
      foreground.ask(() => ({ receive: phone.permitsNotices ? 'granted' : 'denied' })),
    register: () => {
      poll ??= setInterval(() => void fetchNotices(), noticeInterval);
      setTimeout(() => native.notify(name, 'registration', { value: token }, true));
    },
  };
  return { PushNotifications };
}

/** A notice arrives, or is tapped. */
export function deliverNotice(native: NativeSide, { id, title, body, isTapped, ...data }: PushNotice): void {
  if (isTapped) {
    const notification = { id, data };
    native.notify(name, 'pushNotificationActionPerformed', { actionId: 'tap', notification }, true);
  } else {
    native.notify(name, 'pushNotificationReceived', { id, title, body, data }, true);
  }
}
