import { Injectable, inject } from '@angular/core';
import { Coordinates, Phone } from '@/platform';
import type { Place } from '../data/distance';
import { OfficeMapOptions } from '../data/office-map-options';
import { MapScriptLoader } from './map-script-loader';

/** In ms: the map service answers at once or not at all, a phone may have to wake its receiver. */
const serviceLimit = 2000;
const phoneLimit = 10_000;

/** Finds where the user is: through an outside map service that can tell, else through the phone. */
@Injectable({ providedIn: 'root' })
export class UserLocator {
  private readonly phone = inject(Phone);
  private readonly loader = inject(MapScriptLoader);

  /** Fails with a `PositionError`. */
  async locate(): Promise<Place> {
    const { latitude, longitude } =
      (await this.askMapService().catch(() => undefined)) ?? (await this.phone.position.current(phoneLimit));
    return { Latitude: latitude, Longitude: longitude };
  }

  private async askMapService(): Promise<Coordinates | undefined> {
    if (!OfficeMapOptions.Instance.AtmOptions.MapApiUrl) {
      return undefined;
    }
    return (await this.loader.load()).locate?.(serviceLimit);
  }
}

/** Where the map stands, and distances are measured from, while the user's place is unknown. */
export function getDefaultPlace(): Place {
  const [Latitude, Longitude] = OfficeMapOptions.Instance.AtmOptions.DefaultCoords;
  return { Latitude, Longitude };
}
