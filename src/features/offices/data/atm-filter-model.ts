import { computed, linkedSignal, signal } from '@angular/core';
import { distinctValues, toSearchUpperCase } from '@/core/utilities';
import type { AtmItem } from './atm-item';
import { Place, calculateDistance } from './distance';
import { OfficeMapOptions } from './office-map-options';

/** A tab: all points of one type. */
export interface AtmTypeGroup {
  readonly Id: string;
  readonly Title: string;
  readonly AtmItems: readonly AtmItem[];
}

/** Where distances are measured from. With a zoom the user has asked to see this very place. */
export interface Origin extends Place {
  readonly Zoom?: number;
}

export const currencyChoices = ['EUR', 'USD', 'RUR'] as const;
type Currency = (typeof currencyChoices)[number];

/** What map, list and filter share: the user's choices, and the points that follow from them. */
export class AtmFilterModel {
  readonly AtmView = signal<'map' | 'list'>('map');
  readonly SearchKey = signal('');
  /** Only points that never close. */
  readonly IsAllDay = signal(false);
  readonly Currencies = signal<readonly Currency[]>([]);
  readonly City = signal<string | undefined>(undefined);
  readonly MyPosition = signal<Origin | undefined>(undefined);
  /** The row of the list that shows its services. */
  readonly Opened = signal<AtmItem | undefined>(undefined);

  readonly Types = computed<AtmTypeGroup[]>(() => {
    const { BranchCodes, AtmCodes, TerminalCodes } = this.options;
    const types = [
      { Id: '0', Title: 'Офисы', codes: BranchCodes },
      { Id: '1', Title: 'Банкоматы', codes: AtmCodes },
      { Id: '2', Title: 'Терминалы', codes: TerminalCodes },
    ];
    return types
      .filter(({ codes }) => codes.length)
      .map(({ codes, ...type }) => ({
        ...type,
        AtmItems: this.items().filter(({ Atm }) => codes.includes(Atm.Typecode)),
      }));
  });
  /** The services that the active tabs offer. */
  readonly Filters = computed(() =>
    distinctValues([...this.ofActiveTypes()].reverse().flatMap(({ Atm }) => Atm.Services)),
  );
  /** The ticked ones of them. A tick that these tabs don't offer waits for its own tab. */
  readonly FilterList = computed(() => this.Filters().filter((service) => this.services().includes(service)));
  /** The points that pass, in the bank's order. */
  readonly Found = computed(() => this.ofActiveTypes().filter((item) => this.passes(item)));
  /** The points that the filter lets through, the nearest first. */
  readonly AtmItems = computed(() => {
    const origin = this.MyPosition();
    if (!origin) {
      return this.Found();
    }
    return this.Found()
      .map((item) => ({ item, distance: calculateDistance(item.Atm, origin) }))
      .sort((a, b) => a.distance - b.distance)
      .map(({ item }) => item);
  });

  private readonly options = OfficeMapOptions.Instance.AtmOptions;
  private readonly activeIds = linkedSignal(() => this.getFirstActiveIds());
  private readonly ofActiveTypes = computed(() =>
    this.Types().flatMap((type) => (this.isActive(type) ? type.AtmItems : [])),
  );

  constructor(
    private readonly items: () => readonly AtmItem[],
    /** The ticked services. */
    private readonly services = signal<readonly string[]>([]),
  ) {}

  isActive({ Id }: AtmTypeGroup): boolean {
    return this.activeIds().includes(Id);
  }

  /** Where several tabs may be active, a tap toggles one, but never the last one off. */
  changeType({ Id }: AtmTypeGroup): void {
    const active = this.activeIds();
    if (active.length === 1 && active[0] === Id) {
      return;
    }
    this.activeIds.set(this.options.MultipleTypes ? toggle(active, Id) : [Id]);
  }

  setService(service: string, isWanted: boolean): void {
    const others = this.services().filter((other) => other !== service);
    this.services.set(isWanted ? [...others, service] : others);
  }

  resetFilter(): void {
    this.services.set([]);
  }

  changeCurrency(currency: Currency): void {
    this.Currencies.update((chosen) => toggle(chosen, currency));
  }

  /** Measures from the city's first point. A city without points brings the first tabs back. */
  selectCity(name: string): void {
    this.City.set(name);
    const first = this.items().find(({ Atm }) => Atm.Addinfo === name);
    if (first) {
      this.MyPosition.set({ Latitude: first.Atm.Latitude, Longitude: first.Atm.Longitude });
    } else {
      this.activeIds.set(this.getFirstActiveIds());
    }
  }

  /** Measures from the user, and no longer from a city. */
  setCoords(origin: Origin): void {
    this.City.set(undefined);
    this.MyPosition.set(origin);
  }

  toggleAtmInfo(item: AtmItem): void {
    this.Opened.update((opened) => (item !== opened && item.CanOpen ? item : undefined));
  }

  private getFirstActiveIds(): readonly string[] {
    const ids = this.Types().flatMap(({ Id, AtmItems }) => (AtmItems.length ? [Id] : []));
    return this.options.MultipleTypes ? ids : ids.slice(0, 1);
  }

  private passes({ Atm }: AtmItem): boolean {
    const keyword = toSearchUpperCase(this.SearchKey());
    const currencies = Atm.ServicesCurrency.map((code) => (code === 'RUB' ? 'RUR' : code));
    return (
      this.Currencies().every((code) => currencies.includes(code)) &&
      (!this.IsAllDay() || Atm.Worktime.toLowerCase() === 'круглосуточно') &&
      (!keyword ||
        [Atm.Addinfo, Atm.Addr, Atm.Objname, Atm.Phone].some((text) =>
          toSearchUpperCase(text).includes(keyword),
        )) &&
      this.FilterList().every((service) => Atm.Services.includes(service))
    );
  }
}

function toggle<T>(list: readonly T[], item: T): T[] {
  return list.includes(item) ? list.filter((other) => other !== item) : [...list, item];
}
