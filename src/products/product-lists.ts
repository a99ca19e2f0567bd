import { Injectable, inject } from '@angular/core';
import { EMPTY, Observable, catchError, concat, defer, forkJoin, map, of, switchMap, take } from 'rxjs';
import { readData, requestService } from '@/core/http';
import { ProductSettings } from '@/core/settings';
import { asRecords, unwrapFirstList } from '@/core/utilities';
import { CacheType, DataService } from '@/user';
import type { CacheKey } from '@/user';
import { CardModel } from './models/card-model';
import { CreditLineModel } from './models/credit-line-model';
import { CreditModel } from './models/credit-model';
import { ProductDepositModel } from './models/product-deposit-model';
import { ProductListModel, listNames, readAccounts } from './models/product-list-model';
import type { ProductOfType } from './models/product-list-model';
import { ProductType } from './models/product-type';

/** What is left out comes from the settings. A list that is already in the cache is not asked for again. */
export interface ProductListOptions {
  /**
   * A list that fails counts as missing and is no error. Unless it is said, only the list of all products, which tells
   * what it lacks, follows the settings here: a list of one kind fails.
   */
  catchErrors?: boolean;
  /** Each kind has a request of its own. */
  separately?: boolean;
  /** The bank refreshes its data before it answers. */
  sync?: boolean;
  withBlocked?: boolean;
  withCreditLines?: boolean;
}

export const combinedListKey = 'PRODUCT_LIST_KEY';
export const listKeys: Readonly<Record<ProductType, string>> = {
  [ProductType.Account]: 'ACCOUNT_LIST_KEY',
  [ProductType.Card]: 'CARD_LIST_KEY',
  [ProductType.Credit]: 'CREDIT_LIST_KEY',
  [ProductType.Deposit]: 'DEPOSIT_LIST_KEY',
  [ProductType.CreditLine]: 'CREDIT_LINES_KEY',
};

const readers: { [Type in ProductType]: (data: object) => ProductOfType[Type][] } = {
  [ProductType.Account]: (data) => readAccounts(unwrapFirstList(data)),
  [ProductType.Card]: (data) => unwrapFirstList<object>(data).map((card) => new CardModel(card)),
  [ProductType.Credit]: (data) => unwrapFirstList<object>(data).map((credit) => new CreditModel(credit)),
  [ProductType.Deposit]: (data) =>
    unwrapFirstList<object>(data).map((deposit) => new ProductDepositModel(deposit)),
  [ProductType.CreditLine]: (data) => asRecords(data).map((line) => new CreditLineModel(line)),
};

/** Asks the bank for the lists of products and keeps them in the cache. Pages use `ProductService`. */
@Injectable({ providedIn: 'root' })
export class ProductLists {
  private readonly requestService = inject(requestService);
  private readonly dataService = inject(DataService);

  loadAll(given: ProductListOptions): Observable<ProductListModel> {
    const options = withDefaults(given);
    return options.separately ? this.loadSeparately(options) : this.loadCombined(options);
  }

  /** The products of one kind. With `catchErrors` there is nothing when their list didn't come. */
  load<Type extends ProductType>(
    type: Type,
    given: ProductListOptions = {},
  ): Observable<ProductOfType[Type][] | undefined> {
    const options = withDefaults({ catchErrors: false, ...given });
    const request = requestFor(type, options);
    if (!request) {
      return of([]);
    }
    const { url, params } = request;
    const list = this.dataService.runCached(cacheKey(listKeys[type]), () =>
      readData(this.requestService.get<object>(url, { params })).pipe(map(readers[type])),
    );
    const withoutBlocked = params?.['with_blocked'] === false;
    return this.attempt(list, options).pipe(
      map((products) => (withoutBlocked ? products?.filter(({ IsBlocked }) => !IsBlocked) : products)),
    );
  }

  /** Tells those who show products to look at the lists again, which stay in the cache. */
  announce(): void {
    for (const key of Object.values(listKeys)) {
      const list = this.dataService.getCached(key);
      if (list) {
        this.dataService.setCached(cacheKey(key), list);
      }
    }
  }

  private loadSeparately(options: ProductListOptions): Observable<ProductListModel> {
    return forkJoin({
      Accounts: this.load(ProductType.Account, options),
      Cards: this.load(ProductType.Card, options),
      Credits: this.load(ProductType.Credit, options),
      Deposits: this.load(ProductType.Deposit, options),
      CreditLines: this.load(ProductType.CreditLine, options),
    }).pipe(map((lists) => new ProductListModel(lists)));
  }

  /** One answer fills the cache of four kinds, from which they are then read as if each had been asked for. */
  private loadCombined(options: Required<ProductListOptions>): Observable<ProductListModel> {
    const url = ProductSettings.Instance.ProductEndPoints.GetProducts;
    const params = { with_blocked: true, sync: options.sync };
    const combined = this.dataService.runCached(cacheKey(combinedListKey), () =>
      readData(this.requestService.get<object>(url, { params })).pipe(
        map((data) => ProductListModel.fromDto(data)),
      ),
    );
    return this.attempt(combined, options).pipe(
      switchMap((list) => {
        if (!list) {
          return of(
            new ProductListModel(
              Object.fromEntries(Object.values(listNames).map((name) => [name, undefined])),
            ),
          );
        }
        for (const type of [ProductType.Account, ProductType.Card, ProductType.Credit, ProductType.Deposit]) {
          // A list that is read anew has its own request: this answer may be as old as it is.
          if (!this.dataService.getCached(listKeys[type])) {
            this.dataService.runCached(cacheKey(listKeys[type]), () => of(list[listNames[type]]));
          }
        }
        return this.loadSeparately({ ...options, withBlocked: true });
      }),
    );
  }

  /** A list that fails, or whose request the user gave up, is absent; the cache keeps no failure. */
  private attempt<T>(list: Observable<T>, { catchErrors }: ProductListOptions): Observable<T | undefined> {
    if (!catchErrors) {
      return list;
    }
    // While the company is changing no company is known: a request dropped then is not reported as a missing list.
    const givenUp = defer(() => (this.dataService.getPersonalKey() === undefined ? EMPTY : of(undefined)));
    return concat(list.pipe(catchError(() => of(undefined))), givenUp).pipe(take(1));
  }
}

function withDefaults(options: ProductListOptions): Required<ProductListOptions> {
  const settings = ProductSettings.Instance.ProductServiceOptions;
  return {
    catchErrors: settings.CatchErrors,
    separately: settings.LoadProductsSeparatly,
    sync: settings.Sync,
    withBlocked: settings.WithBlocked,
    withCreditLines: settings.OnCreditLines,
    ...options,
  };
}

/** Nothing for a kind that is switched off. */
function requestFor(
  type: ProductType,
  { sync, withBlocked, withCreditLines }: Required<ProductListOptions>,
): { url: string; params?: Record<string, boolean | null> } | undefined {
  const { ProductEndPoints, ProductServiceOptions: settings } = ProductSettings.Instance;
  const name = listNames[type];
  const url = ProductEndPoints[`Get${name}`];
  if (name === 'CreditLines') {
    return url && withCreditLines ? { url } : undefined;
  }
  const params = {
    [`sync_${name.toLowerCase()}`]: sync || settings[`Sync${name}`],
    with_blocked: name === 'Credits' ? null : withBlocked || settings[`${name}WithBlocked`],
  };
  return settings[`OffGet${name}`] ? undefined : { url, params };
}

function cacheKey(key: string): CacheKey {
  return { key, type: CacheType.Personal, tags: DataService.BALANCE_TAG };
}
