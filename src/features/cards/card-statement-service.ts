/*
 * Fetches the history of one card and takes the entries out of the answer's 'corpCardStatement'
 * list. The result stays wrapped in an `OperationResult`, so callers get the bank's outcome along
 * with the entries.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { OperationResult, requestService } from '@/core/http';
import { ProductSettings } from '@/core/settings';
import { DateUtils, ServerRecord } from '@/core/utilities';
import type { DateRange } from '@/ui/forms';

/** What was paid with a card. */
@Injectable({ providedIn: 'root' })
export class CardStatementService {
  private readonly requestService = inject(requestService);

  /** The entries are as the bank sends them. */
  getCardHistory(cardId: string, period?: DateRange): Observable<OperationResult<object[]>> {
    // Each bound is added on its own, so a period with only `From` sends `dateFrom` and no
    // `dateTo`; without a period just the card's id goes.
    const params = {
      card_id: cardId,
      ...(period?.From && { dateFrom: DateUtils.toIsoDate(period.From) }),
      ...(period?.To && { dateTo: DateUtils.toIsoDate(period.To) }),
    };
    return this.requestService
      .getLocked<object>(ProductSettings.Instance.ProductEndPoints.GetCardHistory, { params })
      .pipe(
        map((answer) =>
          OperationResult.handleResponseWithMap(answer, (data) =>
            new ServerRecord(data).list('corpCardStatement'),
          ),
        ),
      );
  }
}
