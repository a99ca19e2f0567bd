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
import { ErrorModel, readData, requestService } from '@/core/http';
import { ProductSettings } from '@/core/settings';
import { asList, unwrapFirstList } from '@/core/utilities';
import { CacheType, DataService } from '@/user';
import type { CacheKey } from '@/user';
import type { AccountModel } from './models/account-model';
import { AccountStayModel, CardIndexModel } from './models/account-restrictions';
import { CardModel } from './models/card-model';
import { CreditLineModel } from './models/credit-line-model';
import { CreditModel } from './models/credit-model';
import type { ProductBaseModel } from './models/product-base-model';
import { ProductDepositModel } from './models/product-deposit-model';
import { ProductListModel, readAccounts } from './models/product-list-model';
import { ProductType } from './models/product-type';

const listKeys: Readonly<Record<ProductType, string>> = {
  [ProductType.Account]: 'ACCOUNT_LIST_KEY',
  [ProductType.Card]: 'CARD_LIST_KEY',
  [ProductType.Credit]: 'CREDIT_LIST_KEY',
  [ProductType.Deposit]: 'DEPOSIT_LIST_KEY',
  [ProductType.CreditLine]: 'CREDIT_LINES_KEY',
};

type ListName = 'Accounts' | 'Cards' | 'Credits' | 'Deposits';

/** So many questions about restrictions are asked at a time: other requests must get through. */
const questionsAtOnce = 4;

/** The active company's products. Each list is asked once and shared until something changes it. */
@Injectable({ providedIn: 'root' })
export class ProductService {
  private readonly requestService = inject(requestService);
  private readonly dataService = inject(DataService);

  /**
   * All products, tied to each other. A list that the bank doesn't give is empty, and `IsComplete` false; the next call
   * asks for it again.
   */
  getList(): Observable<ProductListModel> {
    return forkJoin({
      Accounts: this.loadAccounts(),
      Cards: this.loadCards(),
      Credits: this.loadCredits(),
      Deposits: this.loadDeposits(),
      CreditLines: this.loadCreditLines(),
    }).pipe(map((lists) => new ProductListModel(lists)));
  }

  getAccountList(): Observable<AccountModel[]> {
    return this.loadAccounts().pipe(map(asList));
  }

  getCards(): Observable<CardModel[]> {
    return this.loadCards().pipe(map(asList));
  }

  getDeposits(): Observable<ProductDepositModel[]> {
    return this.loadDeposits().pipe(map(asList));
  }

  getCreditLines(): Observable<CreditLineModel[]> {
    return this.loadCreditLines().pipe(map(asList));
  }

  /** `withoutTransh` leaves those from which the company can pay: no overdrafts, tranches and loans without a limit. */
  getCreditList({ withoutTransh = false } = {}): Observable<CreditModel[]> {
    const loan = ProductSettings.Instance.ProductBasicOptions.CreditCodes?.loan;
    const isPayable = (credit: CreditModel) =>
      !credit.IsOverdraftCorporate &&
      !credit.IsTranche &&
      (credit.ProductCode !== loan || !!credit.CreditCurrentLimit);
    return this.loadCredits().pipe(
      map((credits) => asList(credits).filter((credit) => !withoutTransh || isPayable(credit))),
    );
  }

  /** Nothing when the company has no such product. */
  getProductById(id: string): Observable<ProductBaseModel | undefined> {
    return this.getList().pipe(map(({ AllProducts }) => AllProducts.find(({ Id }) => Id === id)));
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
    this.dataService.dataChange(listKeys[type]);
  }

  /** Gives a product a name of the user's own. */
  changeAlias(id: string, alias: string): Observable<void> {
    return this.getProductById(id).pipe(
      switchMap((product) => {
        if (!product) {
          return throwError(() => ErrorModel.create('Продукт не найден'));
        }
        const url = ProductSettings.Instance.ProductEndPoints.PutProductAlias;
        return readData(this.requestService.putLocked(url, { id, alias })).pipe(
          map(() => this.updateProduct(product.ProductType)),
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
      ).pipe(map((data) => asList(data?.stay).map((stay) => new AccountStayModel(stay))));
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

  private loadAccounts() {
    return this.load('Accounts', ProductType.Account, readAccounts);
  }

  private loadCards() {
    return this.load('Cards', ProductType.Card, (records) => records.map((card) => new CardModel(card)));
  }

  private loadCredits() {
    return this.load('Credits', ProductType.Credit, (records) =>
      records.map((credit) => new CreditModel(credit)),
    );
  }

  private loadDeposits() {
    return this.load('Deposits', ProductType.Deposit, (records) =>
      records.map((deposit) => new ProductDepositModel(deposit)),
    );
  }

  private loadCreditLines() {
    const { ProductEndPoints, ProductServiceOptions } = ProductSettings.Instance;
    const url = ProductEndPoints.GetCreditLines;
    return url && ProductServiceOptions.OnCreditLines
      ? this.attempt(
          this.dataService.runCached(listKey(ProductType.CreditLine), () =>
            readData(this.requestService.get<object[]>(url)).pipe(
              map((lines) => asList(lines).map((line) => new CreditLineModel(line))),
            ),
          ),
        )
      : of([]);
  }

  private load<T>(
    name: ListName,
    type: ProductType,
    read: (records: object[]) => T[],
  ): Observable<T[] | undefined> {
    const { ProductEndPoints, ProductServiceOptions: options } = ProductSettings.Instance;
    if (options[`OffGet${name}`]) {
      return of([]);
    }
    const params = {
      [`sync_${name.toLowerCase()}`]: options.Sync || options[`Sync${name}`],
      with_blocked: name === 'Credits' ? null : options.WithBlocked || options[`${name}WithBlocked`],
    };
    return this.attempt(
      this.dataService.runCached(listKey(type), () =>
        readData(this.requestService.get<object>(ProductEndPoints[`Get${name}`], { params })).pipe(
          map((data) => read(unwrapFirstList(data))),
        ),
      ),
    );
  }

  /** A list that fails is absent; the cache keeps no failure. */
  private attempt<T>(list: Observable<T[]>): Observable<T[] | undefined> {
    return ProductSettings.Instance.ProductServiceOptions.CatchErrors
      ? list.pipe(catchError(() => of(undefined)))
      : list;
  }

  /** A question about one account. */
  private ask<T>(tag: string, account: string, load: () => Observable<T>): Observable<T> {
    return this.dataService.runCached({ key: tag + account, type: CacheType.Personal, tags: tag }, load);
  }
}

function listKey(type: ProductType): CacheKey {
  return { key: listKeys[type], type: CacheType.Personal, tags: DataService.BALANCE_TAG };
}
