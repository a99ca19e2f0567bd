import * as leaflet from 'leaflet';
import Supercluster from 'supercluster';
import type { Coordinates } from '../position';
import { chartSize, drawClusterChart } from './cluster-chart';
import type { MapIcon, MapOptions, MapPoint, MapService, MapTaps, MapView } from './map-service';

/** The map that needs no outside script. */
export const ownMapService: MapService = {
  createMap: (element, options, taps) => new OwnMap(element, options, taps),
};

type Clusters = Supercluster<{ point: MapPoint }, { colors: Record<string, number> }>;
type Shown = ReturnType<Clusters['getClusters']>[number];

class OwnMap implements MapView {
  private readonly map: leaflet.Map;
  private readonly sizeWatch = new ResizeObserver(() => this.map.invalidateSize());
  /** Only what is on or near the screen has a marker; the key is `keyOf`. */
  private readonly markers = new Map<string, leaflet.Marker>();
  private points = new Map<string, MapPoint>();
  private clusters: Clusters;
  private activeId?: string;

  constructor(
    private readonly element: HTMLElement,
    private readonly options: MapOptions,
    private readonly taps: MapTaps,
  ) {
    const { center, zoom, minZoom, maxZoom, behaviors, tilesUrl } = options;
    this.clusters = this.cluster([]);
    this.map = leaflet.map(element, {
      center: placeOf(center),
      zoom,
      minZoom,
      maxZoom,
      zoomControl: false,
      attributionControl: false,
      dragging: behaviors.includes('drag'),
      scrollWheelZoom: behaviors.includes('scrollZoom'),
      doubleClickZoom: behaviors.includes('dblClickZoom'),
      touchZoom: behaviors.includes('multiTouch'),
      boxZoom: behaviors.includes('rightMouseButtonMagnifier'),
    });
    if (tilesUrl) {
      leaflet.tileLayer(tilesUrl, { maxZoom }).addTo(this.map);
    }
    const scale = leaflet.control.scale({ imperial: false, updateWhenIdle: true }).addTo(this.map);
    this.map.on('moveend', () => {
      nameInRussian(scale);
      this.draw();
    });
    nameInRussian(scale);
    this.sizeWatch.observe(element);
  }

  setPoints(points: readonly MapPoint[]): void {
    this.closeBalloon();
    this.markers.forEach((marker) => marker.remove());
    this.markers.clear();
    this.points = new Map(points.map((point) => [point.id, point]));
    this.clusters = this.cluster(points);
    this.draw();
  }

  setActive(id: string | undefined): void {
    const changed = [this.activeId, id];
    this.activeId = id;
    for (const point of changed.flatMap((each) => this.points.get(each ?? '') ?? [])) {
      this.markers.get(`point ${point.id}`)?.setIcon(this.iconOf(point));
    }
  }

  center(place: Coordinates, duration: number, zoom = this.map.getZoom()): void {
    // Under another page the map has no size, and nobody would see it move.
    const animate = duration > 0 && this.element.clientWidth > 0 ? undefined : false;
    this.map.setView(placeOf(place), zoom, { animate, duration: duration / 1000 });
  }

  zoomBy(steps: number): void {
    this.map.zoomIn(steps);
  }

  openBalloon(ids: readonly string[], content: HTMLElement): void {
    const point = this.points.get(ids[0]);
    if (!point) {
      return;
    }
    const { hideIconOnBalloonOpen, hideIconOnClusterOpen } = this.options;
    const isHidden = ids.length > 1 ? hideIconOnClusterOpen : hideIconOnBalloonOpen;
    const marker = this.markerNearest(placeOf(point));
    this.closeBalloon();
    leaflet
      .popup({
        offset: [0, -12],
        maxWidth: Math.min(335, this.element.clientWidth - 64),
        maxHeight: Math.min(600, this.element.clientHeight / 2),
      })
      .setLatLng(marker?.getLatLng() ?? placeOf(point))
      .setContent(content)
      .on('remove', () => marker?.setOpacity(1))
      .openOn(this.map);
    marker?.setOpacity(isHidden ? 0 : 1);
  }

  closeBalloon(): void {
    this.map.closePopup();
  }

  destroy(): void {
    this.sizeWatch.disconnect();
    this.map.remove();
  }

  private cluster(points: readonly MapPoint[]): Clusters {
    const clusters: Clusters = new Supercluster({
      radius: this.options.gridSize,
      extent: 256,
      maxZoom: this.options.maxZoom,
      map: ({ point }) => ({ colors: { [point.color]: 1 } }),
      reduce: (sum, { colors }) => {
        sum.colors = { ...sum.colors };
        Object.entries(colors).forEach(
          ([color, count]) => (sum.colors[color] = (sum.colors[color] ?? 0) + count),
        );
      },
    });
    return clusters.load(
      points.map((point) => ({
        type: 'Feature',
        geometry: { type: 'Point', coordinates: [point.longitude, point.latitude] },
        properties: { point },
      })),
    );
  }

  /** Markers that stay in sight are kept, so that a move costs little and the keyboard's focus survives it. */
  private draw(): void {
    const near = this.map.getBounds().pad(0.2);
    const found = this.clusters.getClusters(
      [near.getWest(), near.getSouth(), near.getEast(), near.getNorth()],
      this.map.getZoom(),
    );
    const shown = new Map(found.map((each) => [keyOf(each), each]));
    for (const [key, marker] of this.markers) {
      if (!shown.has(key)) {
        marker.remove();
        this.markers.delete(key);
      }
    }
    for (const [key, each] of shown) {
      if (!this.markers.has(key)) {
        this.markers.set(key, this.addMarker(each));
      }
    }
  }

  private addMarker({ geometry, properties }: Shown): leaflet.Marker {
    const [longitude, latitude] = geometry.coordinates;
    const { title, icon, tap } = this.describe(properties);
    const marker = leaflet.marker([latitude, longitude], { icon, title, alt: title }).addTo(this.map);
    marker.getElement()?.setAttribute('aria-label', title);
    return marker.on('click', tap).on('keypress', ({ originalEvent }) => {
      if (originalEvent.key === 'Enter') {
        tap();
      }
    });
  }

  private describe(shown: Shown['properties']) {
    if (!('cluster' in shown)) {
      const { point } = shown;
      return { title: point.title, icon: this.iconOf(point), tap: () => this.taps.point(point.id) };
    }
    const { clusterIcon } = this.options;
    return {
      title: `Точек рядом: ${shown.point_count}`,
      icon: clusterIcon
        ? pictureOf(clusterIcon)
        : leaflet.divIcon({
            html: drawClusterChart(shown.colors, shown.point_count),
            iconSize: [chartSize, chartSize],
            className: '',
          }),
      tap: () =>
        this.taps.cluster(
          this.clusters.getLeaves(shown.cluster_id, Infinity).map(({ properties }) => properties.point.id),
        ),
    };
  }

  private iconOf(point: MapPoint): leaflet.Icon {
    return pictureOf(point.id === this.activeId ? point.activeIcon : point.icon);
  }

  private markerNearest(place: leaflet.LatLng): leaflet.Marker | undefined {
    const distance = (marker: leaflet.Marker) => marker.getLatLng().distanceTo(place);
    return [...this.markers.values()].sort((a, b) => distance(a) - distance(b))[0];
  }
}

function keyOf({ properties }: Shown): string {
  return 'cluster' in properties ? `cluster ${properties.cluster_id}` : `point ${properties.point.id}`;
}

function placeOf({ latitude, longitude }: Coordinates): leaflet.LatLng {
  return leaflet.latLng(latitude, longitude);
}

function pictureOf({ url, width, height }: MapIcon): leaflet.Icon {
  return leaflet.icon({ iconUrl: url, iconSize: [width, height] });
}

/** The library names the scale's units in English, and has no option for them. */
function nameInRussian(scale: leaflet.Control.Scale): void {
  const line = scale.getContainer()?.firstElementChild;
  if (line) {
    line.textContent = (line.textContent ?? '').replace('km', 'км').replace('m', 'м');
  }
}
