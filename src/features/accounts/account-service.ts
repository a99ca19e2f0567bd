import { Injectable, inject } from '@angular/core';
import { Observable, forkJoin, map, of, switchMap } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { ifItComes } from '@/core/utilities';
import { AccountModel, CardModel, ProductService, ProductType } from '@/products';

/** An account with the restrictions and waiting documents that the bank has told. */
export interface CheckedAccount {
  readonly account: AccountModel;
  /** The account's restrictions or its waiting documents didn't come. */
  readonly lacksRestrictions: boolean;
  /** The list of cards or that of overdrafts didn't come. */
  readonly lacksProducts: boolean;
}

/** The accounts of the active company. */
@Injectable({ providedIn: 'root' })
export class AccountService {
  private readonly productService = inject(ProductService);

  /** Tells of every change of the accounts, their cards and their overdrafts. */
  onAccountChange(): Observable<unknown> {
    return this.productService.onProductChange();
  }

  getAccounts(): Observable<readonly AccountModel[]> {
    return this.productService.getList().pipe(map(({ Accounts }) => Accounts));
  }

  /** Nothing when the company has no such account. */
  getAccount(id: string): Observable<AccountModel | undefined> {
    return this.productService.findProduct(ProductType.Account, id);
  }

  /** Fails when a list didn't come: "no cards" must be true. */
  getCards(accountId: string): Observable<readonly CardModel[]> {
    return this.productService.getList().pipe(
      map((list) => {
        if (list.lacks(ProductType.Account) || list.lacks(ProductType.Card)) {
          throw ErrorModel.create('Во время загрузки произошла ошибка.');
        }
        return list.find(ProductType.Account, accountId)?.Cards ?? [];
      }),
    );
  }

  /** The account comes also when the bank doesn't tell what restricts it. */
  getCheckedAccount(id: string): Observable<CheckedAccount | undefined> {
    return forkJoin([this.getAccount(id), this.productService.getList()]).pipe(
      switchMap(([account, list]) =>
        account
          ? this.check(account, list.lacks(ProductType.Card) || list.lacks(ProductType.Credit))
          : of(undefined),
      ),
    );
  }

  private check(account: AccountModel, lacksProducts: boolean): Observable<CheckedAccount> {
    return forkJoin([
      ifItComes(this.productService.getAccountStays(account.Number)),
      ifItComes(this.productService.getAccountCardIndex(account.Id)),
    ]).pipe(
      map(([stays, cardIndex]) => {
        if (stays) {
          account.setStays(stays);
        }
        if (cardIndex) {
          account.setCardIndex(cardIndex);
        }
        return { account, lacksRestrictions: !stays || !cardIndex, lacksProducts };
      }),
    );
  }
}
