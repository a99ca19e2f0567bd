import { Injectable } from '@angular/core';
import { MapService, loadMapService } from '@/platform/map';
import { OfficeMapOptions } from '../data/office-map-options';

/** Brings the map's code once in a run of the app; after a failure the next caller tries again. */
@Injectable({ providedIn: 'root' })
export class MapScriptLoader {
  private loading?: Promise<MapService>;

  load(): Promise<MapService> {
    return (this.loading ??= loadMapService(OfficeMapOptions.Instance.AtmOptions.MapApiUrl).catch(
      (error: unknown) => {
        this.loading = undefined;
        throw error;
      },
    ));
  }
}
