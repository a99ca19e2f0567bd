/*
 * Loads the subscription records through the user data service's cache. An address that is not
 * configured and a 404 both come out as an empty list, so callers have only the other failures to
 * handle.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, catchError, map, of, throwError } from 'rxjs';
import { ErrorModel, readData, requestService } from '@/core/http';
import { ProductSettings } from '@/core/settings';
import { ServerRecord } from '@/core/utilities';
import { DataService } from '@/user';

/** The company's subscriptions to SMS about its accounts, as the bank sends them. */
@Injectable({ providedIn: 'root' })
export class SmsSubscriptionRecords {
  private readonly requestService = inject(requestService);
  private readonly dataService = inject(DataService);

  /** A bank without the address has none. */
  load(): Observable<readonly object[]> {
    const url = ProductSettings.Instance.ProductEndPoints.GetSmsInformAccounts;
    if (!url) {
      return of([]);
    }
    // The catch stands outside `runCached`, so the cached request itself still fails on a 404, and
    // the empty list is put in its place afterwards.
    return this.dataService
      .runCached({ key: 'SMS_INFORM_LIST_KEY' }, () =>
        readData(this.requestService.get<object | null>(url)).pipe(
          map((data) => new ServerRecord(data).list('smsInformAccountResponse')),
        ),
      )
      .pipe(
        catchError((error: unknown) =>
          ErrorModel.safeCast(error).StatusCode === 404 ? of([]) : throwError(() => error),
        ),
      );
  }
}
