import type { Coordinates } from '../position';

/** What draws maps: the app's own code, or the script of an outside service. */
export interface MapService {
  /** Finds the user within so many ms, if the service has a way of its own. */
  locate?(timeout: number): Promise<Coordinates>;
  createMap(element: HTMLElement, options: MapOptions, taps: MapTaps): MapView;
}

export interface MapOptions {
  readonly center: Coordinates;
  readonly zoom: number;
  readonly minZoom: number;
  readonly maxZoom: number;
  /** Of "drag", "scrollZoom", "dblClickZoom", "multiTouch" and "rightMouseButtonMagnifier". */
  readonly behaviors: readonly string[];
  /** Markers nearer to each other than so many px make a cluster. */
  readonly gridSize: number;
  /** The picture of a cluster; without it a cluster is a pie chart of its markers' colours. */
  readonly clusterIcon?: MapIcon;
  readonly hideIconOnBalloonOpen: boolean;
  readonly hideIconOnClusterOpen: boolean;
  /** With `{z}`, `{x}` and `{y}`; without it the ground is plain. */
  readonly tilesUrl?: string;
}

export interface MapTaps {
  point(id: string): void;
  cluster(ids: string[]): void;
}

export interface MapView {
  /** Replaces all markers. */
  setPoints(points: readonly MapPoint[]): void;
  /** Gives this marker its active picture, and the former one its usual picture. */
  setActive(id: string | undefined): void;
  /** Moves there within so many ms; the zoom stays unless one is given. */
  center(place: Coordinates, duration: number, zoom?: number): void;
  zoomBy(steps: number): void;
  /** Shows the element above the marker or cluster of these points, until a tap on the ground or on its cross. */
  openBalloon(ids: readonly string[], content: HTMLElement): void;
  closeBalloon(): void;
  destroy(): void;
}

export interface MapPoint extends Coordinates {
  readonly id: string;
  /** Plain text. */
  readonly title: string;
  readonly color: string;
  readonly icon: MapIcon;
  readonly activeIcon: MapIcon;
}

export interface MapIcon {
  readonly url: string;
  readonly width: number;
  readonly height: number;
}
