/** Where the user is. */
export interface Position {
  /** Asks for the permission if need be, then waits so many ms at most. Fails with a `PositionError`. */
  current(timeout: number): Promise<Coordinates>;
}

/** In degrees. */
export interface Coordinates {
  readonly latitude: number;
  readonly longitude: number;
}

/** The user doesn't let the app know the place, or the phone can't find it. */
export class PositionError extends Error {
  constructor(readonly reason: 'denied' | 'unavailable') {
    super(`The position is ${reason}`);
  }
}

/** The position as a web page gets it. */
export const pagePosition: Position = {
  current: (timeout) =>
    new Promise((resolve, reject) =>
      navigator.geolocation.getCurrentPosition(
        ({ coords: { latitude, longitude } }) => resolve({ latitude, longitude }),
        (error) =>
          reject(new PositionError(error.code === error.PERMISSION_DENIED ? 'denied' : 'unavailable')),
        { timeout },
      ),
    ),
};
