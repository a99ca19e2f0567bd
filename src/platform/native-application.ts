import { App, AppState } from '@capacitor/app';
import { Capacitor } from '@capacitor/core';
import { filter, map, merge, pairwise, share, startWith } from 'rxjs';
import { listen } from './listen';
import type { Application } from './phone-parts';
import { Vornet } from './vornet-plugin';

export const nativeApplication: Application = {
  ...followUser(),
  back: listen<void>((heard) => App.addListener('backButton', () => heard())),
  exit: () => void (Capacitor.getPlatform() === 'android' && App.exitApp()),
  openSecuritySettings: () => void Vornet.openSettings(),
};

/**
 * When the user leaves the app and returns. Android also pauses it while the system asks something, and tells only by a
 * change of state that another app covers it. iOS changes its state for less, such as Face ID.
 */
function followUser(): Pick<Application, 'paused' | 'resumed'> {
  const paused = listen<void>((heard) => App.addListener('pause', heard));
  const resumed = listen<void>((heard) => App.addListener('resume', heard));
  if (Capacitor.getPlatform() === 'ios') {
    return { paused, resumed };
  }
  const changes = merge(
    paused.pipe(map(() => 'paused')),
    listen<AppState>((heard) => App.addListener('appStateChange', heard)).pipe(
      filter(({ isActive }) => !isActive),
      map(() => 'left'),
    ),
    resumed.pipe(map(() => 'present')),
  ).pipe(startWith('present'), pairwise(), share());
  const when = (isMeant: (before: string, now: string) => boolean) =>
    changes.pipe(
      filter(([before, now]) => isMeant(before, now)),
      map(() => undefined),
    );
  return {
    paused: when((_, now) => now === 'left'),
    resumed: when((before, now) => now === 'present' && before !== 'paused'),
  };
}
