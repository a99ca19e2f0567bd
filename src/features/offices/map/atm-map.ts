/*
 * Draws the points of an `AtmFilterModel` on a map that is created after the first render, once
 * the map service has loaded. Effects carry the state of the model to the map: the found points,
 * the place to move to and the selection. They read the `map` signal, so they do nothing at first
 * and run again when the map is there. Taps come back as keys, are turned into items and stored in
 * `selected`, and from there the active marker, the movement and the balloon follow.
 */
import { NgTemplateOutlet } from '@angular/common';
import {
  Component,
  DestroyRef,
  ElementRef,
  TemplateRef,
  afterNextRender,
  afterRenderEffect,
  booleanAttribute,
  effect,
  inject,
  input,
  linkedSignal,
  output,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { prefersLessMotion } from '@/core/utilities';
import type { Coordinates } from '@/platform';
import type { MapOptions, MapView } from '@/platform/map';
import { EmptyListComponent, IconComponent, UiButtonComponent } from '@/ui/kit';
import { LoaderComponent } from '@/ui/shell';
import type { AtmFilterModel, Origin } from '../data/atm-filter-model';
import type { AtmItem } from '../data/atm-item';
import type { Place } from '../data/distance';
import { ControlPosition, OfficeMapOptions } from '../data/office-map-options';
import { MapScriptLoader } from './map-script-loader';
import { getClusterIcon, toMapPoint } from './markers';
import { getDefaultPlace } from './user-locator';

/**
 * Used only when the settings name no behaviors; a list given there replaces this one entirely.
 */
const usualBehaviors = ['drag', 'scrollZoom', 'dblClickZoom', 'multiTouch', 'rightMouseButtonMagnifier'];

/** What the template of a balloon is told: what was tapped, and how high the balloon is, in px. */
export interface BalloonContext<Tapped> {
  readonly $implicit: Tapped;
  readonly height: number;
}

/** The points of a model as markers and clusters. It reports taps, and opens balloons if it is given both templates. */
@Component({
  selector: 'atm-map',
  imports: [EmptyListComponent, IconComponent, LoaderComponent, NgTemplateOutlet, UiButtonComponent],
  templateUrl: './atm-map.html',
  styleUrl: './atm-map.css',
})
export class AtmMapComponent {
  readonly model = input.required<AtmFilterModel>();
  /** In a balloon, a tap on an element with the attribute `fire-close-action` closes it. */
  readonly balloonTemplate = input<TemplateRef<BalloonContext<AtmItem>>>();
  readonly clusterBalloonTemplate = input<TemplateRef<BalloonContext<readonly AtmItem[]>>>();
  /** The map follows the first point of the list. */
  readonly changeCoordsOnChangeCollection = input(false, { transform: booleanAttribute });
  /** Selects the first point of this branch. */
  readonly currentAbsCode = input<string>();

  /**
   * Emits true after the map has been created. A failure is not emitted but shows in `hasFailed`.
   */
  readonly onMapLoad = output<boolean>();
  readonly balloonClicked = output<AtmItem>();
  readonly clusterClicked = output<readonly AtmItem[]>();
  /** The user asks to be shown on the map. */
  readonly locate = output<void>();

  /**
   * A signal, so that effects which ran before the map existed run again once it is set.
   */
  protected readonly map = signal<MapView | undefined>(undefined);
  protected readonly hasFailed = signal(false);
  /** What was tapped or selected last: one point, or those of a cluster. Whoever chooses a city leaves it behind. */
  protected readonly selected = linkedSignal<unknown, readonly AtmItem[]>({
    // Any change of the city, also to undefined by `setCoords`, resets the selection to an empty
    // list.
    source: () => this.model().City(),
    computation: () => [],
  });
  protected readonly balloonHeight = signal(0);
  protected readonly zoomPlace = toStyle(OfficeMapOptions.Instance.AtmControlOptions.zoomPosition);
  protected readonly locatePlace = toStyle(OfficeMapOptions.Instance.AtmControlOptions.geolocationPosition);

  private readonly options = OfficeMapOptions.Instance.AtmOptions;
  private readonly loader = inject(MapScriptLoader);
  private readonly destroyRef = inject(DestroyRef);
  private readonly ground = viewChild.required<ElementRef<HTMLElement>>('ground');
  private readonly balloon = viewChild.required<ElementRef<HTMLElement>>('balloon');
  /**
   * The origin that `follow` handled last. A plain field, so writing it doesn't set off an effect.
   */
  private shownOrigin?: Origin;

  constructor() {
    afterNextRender(() => void this.createMap());
    // When the found points change, a selected cluster is dropped, as its grouping may no longer
    // hold, while a single point stays as long as it is still found. `filter` returns a new array
    // each time, so `showSelected` runs again after the points are replaced. `untracked` keeps
    // this effect from depending on the selection it writes.
    effect(() => {
      const found = this.model().Found();
      this.map()?.setPoints(found.map(toMapPoint));
      untracked(() =>
        this.selected.update((items) => items.filter((item) => items.length === 1 && found.includes(item))),
      );
    });
    effect(() => this.follow(this.model().AtmItems()[0], this.model().MyPosition()));
    // Reads `Found` as well, so a code given before the points are loaded takes effect when they
    // arrive. Without a match the present selection stays.
    effect(() => {
      const absCode = this.currentAbsCode();
      const item =
        absCode &&
        this.model()
          .Found()
          .find(({ Atm }) => Atm.AbsCode === absCode);
      if (item) {
        this.selected.set([item]);
      }
    });
    // A balloon is measured when it opens, so its content has to be drawn by then.
    afterRenderEffect(() => this.showSelected(this.selected()));
    // Only one element is observed, so the first entry is the balloon itself.
    const sizeWatch = new ResizeObserver(([{ target }]) => this.balloonHeight.set(target.clientHeight));
    afterNextRender(() => sizeWatch.observe(this.balloon().nativeElement));
    this.destroyRef.onDestroy(() => {
      sizeWatch.disconnect();
      this.map()?.destroy();
    });
  }

  /**
   * Can be called again after a failure: it clears the error first, and a map that already exists
   * is left alone.
   */
  protected async createMap(): Promise<void> {
    this.hasFailed.set(false);
    try {
      const service = await this.loader.load();
      // Checked after the wait, because the component may be gone or another call may have made
      // the map by now. A map made after destruction would never be destroyed, since the
      // `onDestroy` callback has already run.
      if (this.destroyRef.destroyed || this.map()) {
        return;
      }
      const tap = (keys: string[]) => this.tap(keys);
      this.map.set(
        service.createMap(this.ground().nativeElement, this.getMapOptions(), {
          point: (key) => tap([key]),
          cluster: tap,
        }),
      );
      this.onMapLoad.emit(true);
    } catch {
      this.hasFailed.set(true);
    }
  }

  protected fireActions({ target }: Event): void {
    // `closest` also catches a tap on an element inside the one with the attribute. The balloon
    // closes, but `selected` keeps its items.
    if (target instanceof Element && target.closest('[fire-close-action]')) {
      this.map()?.closeBalloon();
    }
  }

  private getMapOptions(): MapOptions {
    const { CustomBehavior, DefaultZoom, HideIconOnBalloonOpen, HideIconOnClusterOpen, MapTilesUrl } =
      this.options;
    // Starting at the first point when the map follows the list spares a jump right after
    // creation. Otherwise the user's or city's place is used, then the default one.
    const first = this.changeCoordsOnChangeCollection() ? this.model().AtmItems()[0]?.Atm : undefined;
    return {
      center: toCoordinates(first ?? this.model().MyPosition() ?? getDefaultPlace()),
      zoom: DefaultZoom,
      minZoom: 6,
      maxZoom: 20,
      behaviors: CustomBehavior.length ? CustomBehavior : usualBehaviors,
      gridSize: 50,
      clusterIcon: getClusterIcon(),
      hideIconOnBalloonOpen: HideIconOnBalloonOpen,
      hideIconOnClusterOpen: HideIconOnClusterOpen,
      tilesUrl: MapTilesUrl,
    };
  }

  /** Moves to the user who has just asked for it, else to the first point of the list. */
  private follow(first: AtmItem | undefined, origin: Origin | undefined): void {
    // Returns before `shownOrigin` is written, so an origin set while the map is loading still
    // counts as new afterwards.
    if (!this.map()) {
      return;
    }
    // Compared by identity: a new object counts as a new request, even with the same coordinates.
    const isNewOrigin = origin !== this.shownOrigin;
    const isFollowing = this.changeCoordsOnChangeCollection();
    this.shownOrigin = origin;
    // An origin with a zoom wins over the list, but only once; later changes of the list move the
    // map to its first point again. An origin without a zoom, such as a city's, is shown itself
    // only if the map doesn't follow the list.
    if (origin && isNewOrigin && (origin.Zoom || !isFollowing)) {
      this.moveTo(origin, origin.Zoom);
    } else if (first && isFollowing) {
      this.moveTo(first.Atm, this.options.DefaultZoom);
    }
  }

  private tap(keys: string[]): void {
    const tapped = new Set(keys);
    // The items keep the order of the model's list, not that of the keys. Keys that the filter no
    // longer lets through are dropped, and if none is left the tap is ignored.
    const items = this.model()
      .AtmItems()
      .filter(({ Key }) => tapped.has(Key));
    if (items.length === 0) {
      return;
    }

    // The same number of items and the same first item count as a repeated tap. Unless
    // `HideBalloonOnClickAgain` is on, the new array is set all the same, which makes
    // `showSelected` open the balloon again.
    const isAgain = items.length === this.selected().length && items[0] === this.selected()[0];
    this.selected.set(isAgain && this.options.HideBalloonOnClickAgain ? [] : items);
    // Reported even when the tap has just cleared the selection.
    if (items.length === 1) {
      this.balloonClicked.emit(items[0]);
    } else {
      this.clusterClicked.emit(items);
    }
  }

  /**
   * The old balloon is closed before anything else, so an empty selection leaves none open. Only a
   * single point becomes active and is moved to; for a cluster the map stays where it is.
   */
  private showSelected(items: readonly AtmItem[]): void {
    const map = this.map();
    const single = items.length === 1 ? items[0] : undefined;
    map?.setActive(single?.Key);
    map?.closeBalloon();
    if (single) {
      this.moveTo(single.Atm);
    }
    if (items.length && this.balloonTemplate() && this.clusterBalloonTemplate()) {
      map?.openBalloon(
        items.map(({ Key }) => Key),
        this.balloon().nativeElement,
      );
    }
  }

  /**
   * Without `zoom` the map service gets undefined for it. Users who prefer less motion get a
   * duration of 0 instead of the set one.
   */
  private moveTo(place: Place, zoom?: number): void {
    this.map()?.center(toCoordinates(place), prefersLessMotion() ? 0 : this.options.DefaultDuration, zoom);
  }
}

function toCoordinates({ Latitude, Longitude }: Place): Coordinates {
  return { latitude: Latitude, longitude: Longitude };
}

/**
 * Turns `{ bottom: 200, right: 30 }` into `{ bottom: '200px', right: '30px' }`; edges that aren't
 * given stay out of the style.
 */
function toStyle(position: ControlPosition): Record<string, string> {
  return Object.fromEntries(Object.entries(position).map(([edge, distance]) => [edge, `${distance}px`]));
}
