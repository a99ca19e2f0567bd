import { Injectable, inject } from '@angular/core';
import { EMPTY, Observable, catchError, filter, map } from 'rxjs';
import type { ProductBaseModel, ProductMonth, ProductPlatesModel } from '@/products';
import { DateRange } from '@/ui/forms';
import { getDefaultDocIdentities } from '../history-defaults';
import { HistoryService } from '../history-service';
import type { DocumentsWithStatements } from '../merge/documents-with-statements';
import { CashFlowSummary } from './cash-flow-summary';

/** What the history of several products says about one of them. */
export class ProductHistorySummary extends CashFlowSummary implements ProductMonth {
  declare readonly Product: ProductBaseModel;

  constructor(product: ProductBaseModel, history: DocumentsWithStatements) {
    super(history.getForProducts(product.Id), product);
  }
}

@Injectable({ providedIn: 'root' })
export class ProductHistoryService {
  private readonly historyService = inject(HistoryService);

  /** Puts this month's summary on each of the plates. When the history fails they stay, and nothing is delivered. */
  loadHistory(
    plates: ProductPlatesModel,
    account: ProductBaseModel | readonly ProductBaseModel[],
  ): Observable<void> {
    return this.historyService
      .getDocumentWithStatements({
        account,
        productAll: plates.List.AllProducts,
        dateRange: DateRange.getCurrentMonth(),
        docIdentity: getDefaultDocIdentities(),
      })
      .pipe(
        filter(({ Failed }) => !Failed),
        map((history) => plates.setHistory((product) => new ProductHistorySummary(product, history))),
        catchError(() => EMPTY),
      );
  }
}
