import type { PluginListenerHandle } from '@capacitor/core';
import { Observable } from 'rxjs';

/** The events of a plug-in: `listen<AppState>((heard) => App.addListener('appStateChange', heard))`. */
export function listen<T>(add: (heard: (event: T) => void) => Promise<PluginListenerHandle>): Observable<T> {
  return new Observable((subscriber) => {
    const listener = add((event) => subscriber.next(event));
    return () => void listener.then((handle) => handle.remove());
  });
}
