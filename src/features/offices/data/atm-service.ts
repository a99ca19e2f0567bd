/*
 * Loads the bank's points, map cities and branches and turns the replies into models. Point lists
 * go through `loadPoints`, which builds the query, and then `load`, which sends it; the full lists
 * and the cities are wrapped in `keep`, so that they are cached. The look-ups that start from the
 * company first ask for its organization, then for its branch where that matters, and only then
 * for the points.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, map, of, switchMap } from 'rxjs';
import { AnonymousRequestService, ErrorModel, readData } from '@/core/http';
import { ApiPaths } from '@/core/settings';
import {
  BankDirectoryItem,
  BankService,
  CacheType,
  DataService,
  OrganizationModel,
  UserService,
} from '@/user';
import { AtmCity } from './atm-city';
import { AtmPointModel } from './atm-point-model';
import { OfficeMapOptions } from './office-map-options';

/** What points are looked for by. */
export interface AtmParams {
  officeType?: string;
  officeTerritory?: string;
  officeService?: string;
  absCode?: string;
  absCodeStrict?: boolean;
}

/**
 * The record type demands a key for each field of `AtmParams`, so a new field can't be forgotten
 * here. The order of the entries is also their order in the query.
 */
const queryKeys: Record<keyof AtmParams, string> = {
  officeType: 'office_type',
  officeTerritory: 'office_territory',
  officeService: 'office_service',
  absCode: 'abs_code',
  absCodeStrict: 'abs_code_strict',
};

/** The bank's offices, ATMs and terminals. Only the full lists are kept. */
@Injectable({ providedIn: 'root' })
export class AtmService {
  private readonly requestService = inject(AnonymousRequestService);
  private readonly dataService = inject(DataService);
  private readonly userService = inject(UserService);
  private readonly bankService = inject(BankService);
  private readonly options = OfficeMapOptions.Instance.AtmOptions;

  getAtm(params?: AtmParams): Observable<AtmPointModel[]> {
    // Any `params` object goes straight to the server, even an empty one. Only a call without an
    // argument uses the kept list.
    return params ? this.loadPoints('atms', params) : this.keep('ATM_KEY', () => this.loadPoints('atms'));
  }

  getAllCityAtms(params?: AtmParams): Observable<AtmPointModel[]> {
    return params
      ? this.loadPoints('atms_city', params)
      : this.keep('ATM_CITY_KEY', () => this.loadPoints('atms_city'));
  }

  getMapCities(): Observable<AtmCity[]> {
    return this.keep('MAP_CITIES_LIST_KEY', () => this.load('city').pipe(map(AtmCity.prepareData)));
  }

  /** The points in the city of the branch `absCode`. */
  getAtmsByCity(params: AtmParams = {}): Observable<AtmPointModel[]> {
    // Without a code no request is sent, as it would otherwise ask for the points of all cities.
    return params.absCode ? this.getAllCityAtms(params) : of([]);
  }

  getBranchByAbsCode(absCode: string): Observable<AtmPointModel | undefined> {
    if (!absCode) {
      return of(undefined);
    }
    // The reply may also hold machines with the same code, so the first point whose type is among
    // `BranchCodes` is taken. If there is none, the result is undefined.
    return this.getAtm({
      absCode,
      absCodeStrict: true,
      officeService: 'Расчетно-кассовое обслуживание',
    }).pipe(map((points) => points.find(({ Typecode }) => this.options.BranchCodes.includes(Typecode))));
  }

  /** The branch that serves the company. */
  getBankByUserBranch(): Observable<BankDirectoryItem> {
    return this.userService.getOrganization().pipe(
      switchMap((organization) => this.findBranch(organization)),
      map((branch) => {
        // A missing branch becomes an error here, whereas `getAtmsByTerritory` answers it with a
        // list.
        if (!branch) {
          throw ErrorModel.create('Отделение банка не найдено.');
        }
        return branch;
      }),
    );
  }

  /** The points in the city of the company's branch: all when it names none, none when the bank doesn't know it. */
  getAtmsByTerritory(params: AtmParams = {}): Observable<{ user: OrganizationModel; atms: AtmPointModel[] }> {
    // Without a branch code `officeTerritory` stays undefined and `loadPoints` drops it, so the
    // search isn't limited to a city. A code that finds no branch has to be caught before that, or
    // it would end in the same unlimited search.
    return this.userService.getOrganization().pipe(
      switchMap((user) =>
        this.findBranch(user).pipe(
          switchMap((branch) =>
            user.BranchCodeRef && !branch
              ? of([])
              : this.getAtm({ ...params, officeTerritory: branch?.CityName }),
          ),
          map((atms) => ({ user, atms })),
        ),
      ),
    );
  }

  /** The points where the company is registered. */
  getAtmsByLawCity(params: AtmParams = {}): Observable<{ cityName: string; atms: AtmPointModel[] }> {
    // `LawCity` alone decides whether the default is used: without it `DefaultCity` is taken, even
    // if a region is known.
    const { DefaultCity, UseLawRegion } = this.options;
    return this.userService.getOrganization().pipe(
      map(({ LawCity, LawRegion }) => (LawCity ? (UseLawRegion ? LawRegion : LawCity) : DefaultCity)),
      switchMap((cityName) =>
        this.getAtm({ ...params, officeTerritory: cityName }).pipe(map((atms) => ({ cityName, atms }))),
      ),
    );
  }

  /**
   * An empty reply destructures to undefined, the same result as for a company without a branch
   * code. A caller that must tell the two apart has to look at `BranchCodeRef` itself.
   */
  private findBranch({ BranchCodeRef }: OrganizationModel): Observable<BankDirectoryItem | undefined> {
    return BranchCodeRef
      ? this.bankService.getBanks({ abs_code: BranchCodeRef }).pipe(map(([branch]) => branch))
      : of(undefined);
  }

  /**
   * Each list needs a key of its own, since nothing else tells the entries of this service apart.
   */
  private keep<T>(key: string, load: () => Observable<T>): Observable<T> {
    return this.dataService.runCached({ key, type: CacheType.Public }, load);
  }

  private loadPoints(service: string, params: AtmParams = {}): Observable<AtmPointModel[]> {
    // Falsy values are left out, so `absCodeStrict: false` sends nothing at all. With only
    // `absCode: '0105'` the text passed on is `atms&abs_code=0105`.
    const query = Object.entries(queryKeys).map(([name, key]) => {
      const value = params[name as keyof AtmParams];
      return value ? `&${key}=${encodeURIComponent(value)}` : '';
    });
    return this.load(service + query.join('')).pipe(map(AtmPointModel.prepareData));
  }

  /**
   * `service` goes into the address as it stands, so any values in it must be encoded already, as
   * `loadPoints` does.
   */
  private load(service: string): Observable<object | null> {
    return readData(
      this.requestService.get<object | null>(`${ApiPaths.PublicWithoutRestPath}json?service=${service}`),
    );
  }
}
