import { Injectable, inject } from '@angular/core';
import { EMPTY, Observable, catchError, filter, map } from 'rxjs';
import { AmountValue, DateUtils, roundTo } from '@/core/utilities';
import { MoneyDocumentModel } from '@/documents';
import type { ProductBaseModel, ProductMonth, ProductPlatesModel } from '@/products';
import { DateRange } from '@/ui/forms';
import { getDefaultDocIdentities } from '../history-defaults';
import { HistoryService } from '../history-service';
import type { DocumentsWithStatements } from '../merge/documents-with-statements';

/** What a history says about one product, in its currency. */
export class ProductHistorySummary implements ProductMonth {
  readonly Current: AmountValue;
  readonly Income: AmountValue;
  readonly Outcome: AmountValue;
  readonly DateRange: string;
  readonly NotSignedCount: number;
  readonly NotSignedAmount: AmountValue;

  constructor(
    readonly Product: ProductBaseModel,
    history: DocumentsWithStatements,
  ) {
    const total = (amounts: readonly number[]) =>
      new AmountValue(
        roundTo(
          amounts.reduce((sum, amount) => sum + amount, 0),
          2,
        ),
        Product.Currency,
      );
    const changes = history.Statements.filter((statement) => statement.Product.Id === Product.Id)
      .flatMap(({ Transactions }) => Transactions)
      .map(({ DeltaBalance }) => DeltaBalance);
    const unsigned = history.Items.filter(
      (item) => item.Product?.Id === Product.Id && item.Document?.Status?.ForSign,
    ).map(({ Document }) => (Document instanceof MoneyDocumentModel ? Math.abs(Document.Amount ?? 0) : 0));

    this.Current = total([Product.Balance ?? 0]);
    this.Income = total(changes.filter((change) => change > 0));
    this.Outcome = total(changes.filter((change) => change < 0));
    this.DateRange = `За ${DateUtils.monthNames[(history.DateRange.From ?? new Date()).getMonth()].toLowerCase()}`;
    this.NotSignedCount = unsigned.length;
    this.NotSignedAmount = total(unsigned);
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
