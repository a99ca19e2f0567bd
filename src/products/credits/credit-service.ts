import { Injectable, inject, isDevMode } from '@angular/core';
import { Observable, catchError, defaultIfEmpty, forkJoin, map, of, tap } from 'rxjs';
import { readData, requestService } from '@/core/http';
import { ProductSettings } from '@/core/settings';
import { AmountValue, DateUtils } from '@/core/utilities';
import { CacheType, DataService } from '@/user';
import type { CreditModel } from '../models/credit-model';
import { ProductType } from '../models/product-type';
import { ProductService } from '../product-service';
import { CreditScheduleModel } from './credit-schedule-model';

/** The company's credits and their payment schedules. */
@Injectable({ providedIn: 'root' })
export class CreditService {
  private readonly requestService = inject(requestService);
  private readonly dataService = inject(DataService);
  private readonly productService = inject(ProductService);

  /** The credit knows whether its repayment account holds the next payment. Nothing when the company has no such one. */
  getCredit(id: string): Observable<CreditModel | undefined> {
    return this.productService
      .findProduct(ProductType.Credit, id)
      .pipe(
        tap((credit) =>
          credit?.setAvailableMoneys(
            new AmountValue(credit.Account?.Balance ?? 0, credit.Account?.Currency ?? 'RUR'),
          ),
        ),
      );
  }

  onCreditChange(): Observable<unknown> {
    return this.productService.onCreditChange();
  }

  creditPaymentScheduleReset(creditId: string): void {
    this.dataService.dataChange([scheduleKey(creditId)]);
  }

  onChangeCreditPaymentSchedule(creditId: string): Observable<unknown> {
    return this.dataService.onDataChange(scheduleKey(creditId));
  }

  getCreditPaymentSchedule(creditId: string): Observable<CreditScheduleModel> {
    const key = scheduleKey(creditId);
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
          credit.NextPaymentFormattedDate = DateUtils.toRelativeDayTitle(NextPlanPays?.PayDate, false);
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

function scheduleKey(creditId: string): string {
  return `CREDIT_PAYMENT_SCHEDULE_${creditId}`;
}
