import { Injectable, inject, isDevMode } from '@angular/core';
import { Observable, catchError, defaultIfEmpty, forkJoin, map, of } from 'rxjs';
import { readData, requestService } from '@/core/http';
import { ProductSettings } from '@/core/settings';
import { DateUtils } from '@/core/utilities';
import { CacheType, DataService } from '@/user';
import type { CreditModel } from '../models/credit-model';
import { CreditScheduleModel } from './credit-schedule-model';

@Injectable({ providedIn: 'root' })
export class CreditService {
  private readonly requestService = inject(requestService);
  private readonly dataService = inject(DataService);

  getCreditPaymentSchedule(creditId: string): Observable<CreditScheduleModel> {
    const key = `CREDIT_PAYMENT_SCHEDULE_${creditId}`;
    const url = ProductSettings.Instance.ProductEndPoints.GetCreditPaymentSchedule;
    return this.dataService.runCached({ key, type: CacheType.Personal, tags: DataService.BALANCE_TAG }, () =>
      readData(this.requestService.get<object>(url, { params: { account_id: creditId } })).pipe(
        map((data) => new CreditScheduleModel(data)),
      ),
    );
  }

  /** Puts on each credit what is to be paid next. One whose schedule can't be had keeps what it has. */
  loadCreditPayments<Credit extends CreditModel>(credits: readonly Credit[]): Observable<readonly Credit[]> {
    const loads = credits.map((credit) =>
      this.getCreditPaymentSchedule(credit.Id).pipe(
        map(({ NextPlanPays }) => {
          credit.NextPaymentAmount = NextPlanPays?.Amount;
          credit.NextPaymentFormattedDate = DateUtils.toDayMonth(NextPlanPays?.PayDate);
        }),
        catchError(() => {
          if (isDevMode()) {
            console.log('Ошибка при загрузке графика платежа по кредиту');
          }
          return of(undefined);
        }),
        defaultIfEmpty(undefined),
      ),
    );
    return loads.length ? forkJoin(loads).pipe(map(() => credits)) : of(credits);
  }
}
