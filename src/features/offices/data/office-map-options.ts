import { filledList, flag, from, group, option, options, settings, truthy } from '@/core/settings';

/** Distances from the map's edges, in px. */
export type ControlPosition = Partial<Record<'top' | 'right' | 'bottom' | 'left', number>>;

interface MarkerSettings {
  size?: { x?: number; y?: number };
  image?: { open?: string; close?: string; active?: string };
}

class AtmOptions extends options({
  AtmCodes: filledList<string>(),
  BranchCodes: filledList<string>(),
  TerminalCodes: filledList<string>(),
  /** Several tabs may be active at once. */
  MultipleTypes: flag(),
  /** Points tell whether they are open now. */
  CheckWorking: flag(true),
  /** Markers show a point's type instead of whether it is open. */
  MarkersByType: flag(),
  UnformatPhone: from('unFormatPhone', flag()),
  UseLawRegion: flag(),
  /** Latitude and longitude. */
  DefaultCoords: option<readonly number[]>(
    [55.755814, 37.617635],
    (given) => Array.isArray(given) && given.length > 0,
  ),
  DefaultZoom: truthy(10),
  DefaultCity: truthy('Москва'),
  /** How long the map takes to move to a point, in ms. */
  DefaultDuration: truthy(700),
  /** The script of an outside map service; without it the app draws its own map. */
  MapApiUrl: truthy(''),
  /** The ground of the app's own map. */
  MapTilesUrl: truthy(''),
  HideBalloonOnClickAgain: flag(),
  HideIconOnBalloonOpen: flag(),
  HideIconOnClusterOpen: flag(true),
  CustomBehavior: filledList<string>(),
}) {}

class AtmImageOptions extends options({
  markerSettings: from('marker', truthy<MarkerSettings>()),
  clusterSettings: from('cluster', truthy<{ color?: { open?: string; close?: string } }>()),
}) {}

class AtmControlOptions extends options({
  zoomPosition: truthy<ControlPosition>({ bottom: 200, right: 30 }),
  geolocationPosition: truthy<ControlPosition>({ right: 30, bottom: 30 }),
}) {}

export const OfficeMapOptions = settings('atm', {
  AtmOptions: group('basic', AtmOptions),
  AtmImageOptions: group('images', AtmImageOptions),
  AtmControlOptions: group('controlPosition', AtmControlOptions),
});
