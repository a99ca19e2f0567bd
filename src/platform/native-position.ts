import { Geolocation } from '@capacitor/geolocation';
import { Position, PositionError } from './position';

/** The plug-in's code for a permission that the user refused. */
const refused = 'OS-PLUG-GLOC-0003';

/** The position as the phone's own services find it. */
export const nativePosition: Position = {
  current: (timeout) =>
    Geolocation.getCurrentPosition({ timeout, maximumAge: 60_000 }).then(
      ({ coords: { latitude, longitude } }) => ({ latitude, longitude }),
      (error: { code?: string }) =>
        Promise.reject(new PositionError(error.code === refused ? 'denied' : 'unavailable')),
    ),
};
