import { Injectable, Injector, inject } from '@angular/core';
import { Observable, map, of } from 'rxjs';
import { BudgetPayeeDetails, Contragent } from '@/documents';
import { CacheType, DataService } from '@/user';
import { ContragentService } from '../payees/contragent-service';
import { ContragentRatingModel } from './contragent-rating-model';
import { RatingProvider } from './rating-provider';

/** In the free modes a check neither looks into the directory nor adds to it. */
export type ContragentCheckMode = 'free' | 'extraFree' | 'demo' | 'paid';

export function getContragentRatingKey(inn: string, mode: 'short' | 'full'): string {
  return `CONTRAGENT_RATING_LIST_KEY_${inn}_${mode}`;
}

/** Tells how reliable counterparties are. */
@Injectable({ providedIn: 'root' })
export class ContragentRatingService {
  private readonly provider = inject(RatingProvider);
  private readonly dataService = inject(DataService);
  /** Ratings alone don't need the directory, so it is asked for only when it is used. */
  private readonly injector = inject(Injector);

  /** Nothing for what is no INN, or without a rating service. A good answer is kept until `refresh` asks anew. */
  getRating(inn: string, refresh = false): Observable<ContragentRatingModel | undefined> {
    if (!this.provider.canAsk(inn)) {
      return of(undefined);
    }
    const key = getContragentRatingKey(inn, 'short');
    if (refresh) {
      this.dataService.dataChange(key);
    }
    return this.dataService.runCached({ key, type: CacheType.Personal }, () =>
      this.provider.ask<object>(inn).pipe(map((report) => report && new ContragentRatingModel(report, inn))),
    );
  }

  /** `getRating` would have to ask the service. */
  needsRequest(inn: string): boolean {
    return this.provider.canAsk(inn) && !this.dataService.getCached(getContragentRatingKey(inn, 'short'));
  }

  getUserConturFocusMode(): Observable<ContragentCheckMode> {
    return of('paid');
  }

  /** Whether the company's directory has this INN. */
  checkContragentExistence(inn: string): Observable<boolean> {
    return this.injector.get(ContragentService).getByInn(inn).pipe(map(Boolean));
  }

  /** Takes the rated counterparty into the directory. */
  createContragent(rating: ContragentRatingModel): Observable<Contragent> {
    const contragent = new BudgetPayeeDetails();
    contragent.fromDocumentDto(rating.toContragentRequisites());
    return this.injector.get(ContragentService).createContragentFromData({ contragent });
  }
}
