import { Injectable, inject } from '@angular/core';
import {
  EMPTY,
  Observable,
  catchError,
  concat,
  forkJoin,
  from,
  ignoreElements,
  map,
  mergeMap,
  of,
  switchMap,
  tap,
  throwError,
} from 'rxjs';
import { ErrorModel, confirmAtBank, readData, requestService } from '@/core/http';
import { ProductSettings } from '@/core/settings';
import { asList, asRecords } from '@/core/utilities';
import { CacheType, DataService } from '@/user';
import { ProductAvailableActionsService } from './actions/product-available-actions-service';
import { ImageService } from './images/image-service';
import type { AccountModel } from './models/account-model';
import { AccountStayModel, CardIndexModel } from './models/account-restrictions';
import type { CardModel } from './models/card-model';
import type { CreditLineModel } from './models/credit-line-model';
import type { CreditModel } from './models/credit-model';
import type { ProductBaseModel } from './models/product-base-model';
import type { ProductDepositModel } from './models/product-deposit-model';
import type { ProductListModel, ProductOfType } from './models/product-list-model';
import { ProductType } from './models/product-type';
import { ProductFlags } from './product-flags';
import { ProductLists, combinedListKey, listKeys } from './product-lists';
import type { ProductListOptions } from './product-lists';
import { ProductVisibilityService } from './visibility/product-visibility-service';

/** At most this many requests for restrictions run at a time, so that other requests get through. */
const questionsAtOnce = 4;

/** The active company's products. Each list is asked once and shared until something changes it. */
@Injectable({ providedIn: 'root' })
export class ProductService {
  private readonly requestService = inject(requestService);
  private readonly dataService = inject(DataService);
  private readonly lists = inject(ProductLists);
  private readonly flags = inject(ProductFlags);
  private readonly images = inject(ImageService);
  private readonly actions = inject(ProductAvailableActionsService);
  private readonly visibility = inject(ProductVisibilityService);

  /**
   * All products, tied to each other, with their pictures and actions. A list that the bank doesn't give is empty, and
   * `IsComplete` false; the next call asks for it again. A view that offers "Пополнить" or "Оплатить" passes
   * `withTransfers`, and the bank is also asked between which products money may move.
   */
  getList(options: ProductListOptions & { withTransfers?: boolean } = {}): Observable<ProductListModel> {
    return forkJoin([
      this.lists.loadAll(options),
      this.visibility.load(),
      options.withTransfers ? this.actions.preloadData() : of(undefined),
    ]).pipe(
      map(([list, { HiddenProductIds }]) => {
        for (const product of list.AllProducts) {
          product.IsShow = !HiddenProductIds.includes(product.Id);
          product.ImageSrc = this.images.getProductImg(product);
        }
        this.actions.updateActions(list.AllProducts);
        this.flags.setFlagLoader(false);
        return list;
      }),
    );
  }

  /**
   * This list and those below fail when the bank doesn't give them, for what couldn't be loaded isn't absent. Who can
   * do without says `catchErrors`, and then has an empty list.
   */
  getAccountList(options?: ProductListOptions): Observable<AccountModel[]> {
    return this.lists.load(ProductType.Account, options).pipe(map(asList));
  }

  getCards(options?: ProductListOptions): Observable<CardModel[]> {
    return this.lists.load(ProductType.Card, options).pipe(map(asList));
  }

  getDeposits(options?: ProductListOptions): Observable<ProductDepositModel[]> {
    return this.lists.load(ProductType.Deposit, options).pipe(map(asList));
  }

  /** Without their tranches: `getList` and `findProduct` tie those to them. With `fresh` the bank is asked again. */
  getCreditLines({ fresh, ...options }: ProductListOptions & { fresh?: boolean } = {}): Observable<
    CreditLineModel[]
  > {
    if (fresh) {
      this.dataService.removeByKey(listKeys[ProductType.CreditLine]);
    }
    return this.lists.load(ProductType.CreditLine, options).pipe(map(asList));
  }

  /** `withoutTransh` leaves those from which the company can pay: no overdrafts, tranches and loans without a limit. */
  getCreditList(options: ProductListOptions & { withoutTransh?: boolean } = {}): Observable<CreditModel[]> {
    const loan = ProductSettings.Instance.ProductBasicOptions.CreditCodes?.loan;
    const isPayable = (credit: CreditModel) =>
      !credit.IsOverdraftCorporate &&
      !credit.IsTranche &&
      (credit.ProductCode !== loan || !!credit.CreditCurrentLimit);
    return this.lists
      .load(ProductType.Credit, options)
      .pipe(
        map((credits) => asList(credits).filter((credit) => !options.withoutTransh || isPayable(credit))),
      );
  }

  /** Nothing when the company has no such product. When it may stand in a list that didn't come, the stream fails. */
  getProductById(id: string): Observable<ProductBaseModel | undefined> {
    return this.getList().pipe(
      map(({ AllProducts, IsComplete }) => {
        const product = AllProducts.find(({ Id }) => Id === id);
        if (!product && !IsComplete) {
          throw missingList();
        }
        return product;
      }),
    );
  }

  /**
   * The product of a page, with all that is tied to it. Nothing means that the company has no such product; when its
   * list didn't come, or that of a credit line's tranches, the stream fails.
   */
  findProduct<Type extends ProductType>(type: Type, id: string): Observable<ProductOfType[Type] | undefined> {
    return this.getList().pipe(
      switchMap((list) =>
        list.lacks(type) || (type === ProductType.CreditLine && list.lacks(ProductType.Credit))
          ? throwError(missingList)
          : of(list.find(type, id)),
      ),
    );
  }

  /** Tells once for a burst of changes, whichever kind of product they concern. */
  onProductChange(): Observable<unknown> {
    return this.dataService.onDataChange(Object.values(listKeys));
  }

  onAccountChange(): Observable<unknown> {
    return this.dataService.onDataChange(listKeys[ProductType.Account]);
  }

  onCardChange(): Observable<unknown> {
    return this.dataService.onDataChange(listKeys[ProductType.Card]);
  }

  onCreditChange(): Observable<unknown> {
    return this.dataService.onDataChange(listKeys[ProductType.Credit]);
  }

  onDepositChange(): Observable<unknown> {
    return this.dataService.onDataChange(listKeys[ProductType.Deposit]);
  }

  /** Something about products of this kind has changed: whoever shows them asks again. */
  updateProduct(type: ProductType): void {
    this.flags.setFlagLoader(true);
    this.dataService.dataChange([combinedListKey, listKeys[type]]);
    this.flags.setFlagCredit(false);
  }

  /** Forgets all lists. When subscribed to, reads them anew and only then tells those who show them. */
  updateAllProduct(): Observable<void> {
    const keys = [combinedListKey, ...Object.values(listKeys)];
    keys.forEach((key) => this.dataService.removeByKey(key));
    return of(undefined).pipe(
      switchMap(() => this.getList()),
      map(() => this.lists.announce()),
    );
  }

  /** Hides a product from this user on this phone, or shows it again. */
  toggleVisibility(product: ProductBaseModel, show: boolean): void {
    product.IsShow = show;
    this.actions.updateVisibilityActions([product]);
    this.visibility.setHidden(product.Id, !show);
  }

  /** Gives a product a name of the user's own. */
  changeAlias(id: string, alias: string): Observable<void> {
    return this.getProductById(id).pipe(
      switchMap((product) => {
        if (!product) {
          return throwError(() => ErrorModel.create('Продукт не найден'));
        }
        this.flags.setFlagCredit(product.GroupName === 'credit');
        const url = ProductSettings.Instance.ProductEndPoints.PutProductAlias;
        const isRenamed = () => {
          this.updateProduct(product.ProductType);
          return this.getProductById(id).pipe(map((renamed) => renamed?.Alias === alias));
        };
        return readData(this.requestService.putLocked(url, { id, alias })).pipe(
          confirmAtBank(isRenamed, {
            notDone: 'Название осталось прежним. Попробуйте ещё раз.',
            unknown: 'Изменилось ли название, покажет список продуктов.',
          }),
          tap({ finalize: () => this.flags.setFlagCredit(false) }),
          map(() => {
            this.flags.setChangeCardTitle(true, id);
            this.updateProduct(product.ProductType);
          }),
        );
      }),
    );
  }

  /**
   * Puts restrictions and waiting documents on those accounts that have some; with `force` it asks about each account.
   * What the bank doesn't tell stays unknown.
   */
  checkAccounts(accounts: readonly AccountModel[], force = false): Observable<readonly AccountModel[]> {
    if (!ProductSettings.Instance.ProductServiceOptions.CheckAccounts) {
      return of(accounts);
    }
    const questions = accounts.flatMap((account) => [
      ...(force || account.Arrests
        ? [() => this.getAccountStays(account.Number).pipe(tap((stays) => account.setStays(stays)))]
        : []),
      ...(force || account.Card1 || account.Card2
        ? [() => this.getAccountCardIndex(account.Id).pipe(tap((index) => account.setCardIndex(index)))]
        : []),
    ]);
    const answers = from(questions).pipe(
      mergeMap((ask: () => Observable<unknown>) => ask().pipe(catchError(() => EMPTY)), questionsAtOnce),
      ignoreElements(),
    );
    return concat(answers, of(accounts));
  }

  getAccountStays(accountNumber: string): Observable<AccountStayModel[]> {
    return this.ask('ACCOUNT_STAYS', accountNumber, () => {
      const url = ProductSettings.Instance.ProductEndPoints.GetAccountStays;
      return readData(
        this.requestService.get<{ stay?: object[] } | null>(url, {
          params: { account_number: accountNumber },
        }),
      ).pipe(map((data) => asRecords(data?.stay).map((stay) => new AccountStayModel(stay))));
    });
  }

  getAccountCardIndex(accountId: string): Observable<CardIndexModel> {
    return this.ask('ACCOUNT_CARD_INDEX', accountId, () => {
      const url = ProductSettings.Instance.ProductEndPoints.GetAccountCardIndex;
      return readData(this.requestService.get<object>(url, { params: { accountId } })).pipe(
        map((data) => new CardIndexModel(data)),
      );
    });
  }

  /** A question about one account. */
  private ask<T>(tag: string, account: string, load: () => Observable<T>): Observable<T> {
    return this.dataService.runCached({ key: tag + account, type: CacheType.Personal, tags: tag }, load);
  }
}

function missingList(): ErrorModel {
  return ErrorModel.create('Во время загрузки произошла ошибка.');
}
