import { Injectable, inject } from '@angular/core';
import { Observable, map, of } from 'rxjs';
import { AnonymousRequestService, readData } from '@/core/http';
import { ContragentRatingSettings } from '@/core/settings';
import { CacheType, DataService } from '@/user';
import { ContragentRatingModel } from './contragent-rating-model';
import { createWsseHeader } from './wsse-header';

const ratedInn = /^(?!00)(\d{10}|\d{12})$/;

/** Asks an outside service how reliable counterparties are. */
@Injectable({ providedIn: 'root' })
export class ContragentRatingService {
  private readonly requestService = inject(AnonymousRequestService);
  private readonly dataService = inject(DataService);

  /** Nothing for what is no INN, or without such a service. A good answer is kept until `refresh` asks anew. */
  getRating(inn: string, refresh = false): Observable<ContragentRatingModel | undefined> {
    const address = ContragentRatingSettings.Instance.EndPoints.GetContragentRatingWithoutClientPath;
    if (!address || !ratedInn.test(inn)) {
      return of(undefined);
    }
    const key = `CONTRAGENT_RATING_LIST_KEY_${inn}`;
    if (refresh) {
      this.dataService.dataChange(key);
    }
    return this.dataService.runCached({ key, type: CacheType.Personal }, () => {
      const { Username, Password } = ContragentRatingSettings.Instance.Basic;
      const headers = { 'X-WSSE': createWsseHeader(Username, Password) };
      const answer = this.requestService.getLocked<object>(`${address}/${inn}`, { headers, isQuiet: true });
      return readData(answer).pipe(map((report) => new ContragentRatingModel(report)));
    });
  }
}
