import { Injectable, inject } from '@angular/core';
import { Observable, catchError, map, of } from 'rxjs';
import { AnonymousRequestService, readData, requestService } from '@/core/http';
import { DictionarySettings } from '@/core/settings';
import { asRecords, unwrapFirstList } from '@/core/utilities';
import { CacheType, DataService } from '../cache/data-service';
import {
  CurrTimePayItem,
  DictionaryItem,
  EncashmentDictionaryItem,
  NdsDictionaryItem,
} from './dictionary-items';
import { DictionaryType } from './dictionary-type';

interface ItemTypes {
  [DictionaryType.ru_rko_nds_type]: NdsDictionaryItem;
  [DictionaryType.encashment_services]: EncashmentDictionaryItem;
  [DictionaryType.encashment_nominal_kalvor]: EncashmentDictionaryItem;
}

type ItemOf<Type extends string> = Type extends keyof ItemTypes ? ItemTypes[Type] : DictionaryItem;

const itemClasses: Readonly<Record<string, typeof DictionaryItem | undefined>> = {
  [DictionaryType.ru_rko_nds_type]: NdsDictionaryItem,
  [DictionaryType.encashment_services]: EncashmentDictionaryItem,
  [DictionaryType.encashment_nominal_kalvor]: EncashmentDictionaryItem,
};

/** The bank's dictionaries, each asked once. */
@Injectable({ providedIn: 'root' })
export class DictionaryService {
  private readonly requestService = inject(requestService);
  private readonly anonymousRequestService = inject(AnonymousRequestService);
  private readonly dataService = inject(DataService);

  /** A dictionary's entries; none while the bank doesn't give them. `custom` ones come from a place of their own. */
  getDictionary<Type extends string>(type: Type, custom = false): Observable<ItemOf<Type>[]> {
    return this.requireDictionary(type, custom).pipe(catchError(() => of([])));
  }

  /**
   * Reads a dictionary for a form that can't do without it, as with a required choice that only the user can make:
   * fails when the bank doesn't give it. The code of a saved document needs no list (`prefillCode`).
   */
  requireDictionary<Type extends string>(type: Type, custom = false): Observable<ItemOf<Type>[]> {
    const key = `DICTIONARY_KEY_${custom ? 'cust_' : ''}${type}`;
    const Item = itemClasses[type] ?? DictionaryItem;
    return this.dataService.runCached({ key, type: CacheType.Public }, () =>
      this.load(type, custom).pipe(
        map((records) => records.map((record) => new Item(record) as ItemOf<Type>)),
      ),
    );
  }

  /** Foreign banks by SWIFT code or by name. */
  getBanksInt(swift = '', name = ''): Observable<DictionaryItem[]> {
    const params = { service: DictionaryType.banks_int, swift, name };
    const url = DictionarySettings.Instance.EndPoints.DictionaryBasePath;
    return readData(this.anonymousRequestService.getLocked<object[]>(url, { params })).pipe(
      map((records) => asRecords(records).map((record) => new DictionaryItem(record))),
    );
  }

  /** Until when payments in a currency go out today; nothing while the bank has no such service. */
  getCurrTimePay(currencyCode?: string): Observable<CurrTimePayItem[]> {
    const url = DictionarySettings.Instance.EndPoints.CurrTimePay;
    return url
      ? readData(this.anonymousRequestService.get<object[]>(url, { params: { code: currencyCode } })).pipe(
          map((records) => asRecords(records).map((record) => new CurrTimePayItem(record))),
        )
      : of([]);
  }

  private load(type: string, custom: boolean): Observable<object[]> {
    const { CustomDictionary, PublicPath, Dictionary } = DictionarySettings.Instance.EndPoints;
    if (type === DictionaryType.request_type) {
      return readData(this.requestService.get<object>(CustomDictionary + type)).pipe(
        map((data) => unwrapFirstList<object>(data)),
      );
    }
    if (custom) {
      const url = `${PublicPath}cust/dictionary/${type}`;
      return readData(this.anonymousRequestService.get<{ data?: object[] }>(url)).pipe(
        map((answer) => asRecords(answer?.data)),
      );
    }
    return readData(this.anonymousRequestService.get<object[]>(Dictionary + type)).pipe(map(asRecords));
  }
}
