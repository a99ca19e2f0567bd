import { Injector } from '@angular/core';
import { SessionLock } from '@/core/session';
import { UserSettings } from '@/core/settings';

/** Sets the session timer going after each login. Its code is loaded only where the settings switch it on. */
export function followSessionTime(injector: Injector): void {
  const sessionLock = injector.get(SessionLock);
  sessionLock.onUnlock.subscribe(() => {
    if (UserSettings.Instance.Session.OnSessionCheckTimeLife) {
      void import('@/user/session-timer').then(({ SessionTimer }) => {
        if (sessionLock.isUnlocked()) {
          injector.get(SessionTimer).setupTimer();
        }
      });
    }
  });
}
