/*
 * Creates a blank order for buying or selling currency and returns it without waiting for the
 * accounts. They are set on that same object when the list arrives, so a caller must cope with an
 * order that has none yet.
 */
import { Injectable, inject } from '@angular/core';
import { EMPTY, catchError, take } from 'rxjs';
import { DocumentFactoryBase } from '@/documents';
import type { DocumentType } from '@/documents';
import { ProductService } from '@/products';
import { CurrencyConversionDocument } from './currency-conversion-document';
import { CurrencyBuyOrderModel, CurrencySellOrderModel } from './currency-order-models';

@Injectable({ providedIn: 'root' })
export class CurrencyExchangeDocumentFactory extends DocumentFactoryBase {
  private readonly productService = inject(ProductService);

  /** Without the list of accounts the order's sums have no currency signs. */
  createModel(kind: DocumentType): CurrencyConversionDocument {
    // A sale needs exactly 'doc_currsell'; every other kind gives a purchase.
    const order = kind === 'doc_currsell' ? new CurrencySellOrderModel() : new CurrencyBuyOrderModel();
    // A failed request is swallowed, and the order simply stays without accounts.
    this.productService
      .getAccountList()
      .pipe(
        take(1),
        catchError(() => EMPTY),
      )
      .subscribe((accounts) => order.setProduct(accounts));
    return order;
  }
}
