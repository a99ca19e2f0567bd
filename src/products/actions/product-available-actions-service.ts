import { Injectable, inject } from '@angular/core';
import { EMPTY, Observable, catchError, defaultIfEmpty, of } from 'rxjs';
import { CacheType, DataService } from '@/user';
import type { ProductBaseModel } from '../models/product-base-model';
import { getProductActions, setVisibilityActions } from './action-rules';
import type { TransferProducts } from './action-rules';

const transfersKey = { key: 'OWN_TRANSFER_PRODUCTS', type: CacheType.Personal };

const none = () => EMPTY;

/** Tells each product which actions it offers. */
@Injectable({ providedIn: 'root' })
export class ProductAvailableActionsService {
  private readonly dataService = inject(DataService);
  private loadTransfers: () => Observable<TransferProducts> = none;

  /** How to ask between which products money may move: documents know it, and they are a higher layer. */
  setTransferSource(load: () => Observable<TransferProducts>): void {
    this.loadTransfers = load;
  }

  /** Asks that, once for each company. It delivers one value, whatever the bank answers. */
  preloadData(): Observable<unknown> {
    return this.dataService.runCached(transfersKey, this.loadTransfers).pipe(
      catchError(() => of(undefined)),
      defaultIfEmpty(undefined),
    );
  }

  updateActions(products: readonly ProductBaseModel[]): void {
    const transfers = this.dataService.getCached<TransferProducts>(transfersKey.key);
    products.forEach((product) => (product.AvaibleActions = getProductActions(product, transfers)));
  }

  /** The products were hidden or shown. */
  updateVisibilityActions(products: readonly ProductBaseModel[]): void {
    products.forEach(
      (product) => (product.AvaibleActions = setVisibilityActions(product, product.AvaibleActions)),
    );
  }
}
