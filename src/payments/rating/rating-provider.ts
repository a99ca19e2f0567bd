import { Injectable, inject } from '@angular/core';
import { Observable, defer, map, of } from 'rxjs';
import { AnonymousRequestService, ErrorModel, RequestOptionsArgs, readData } from '@/core/http';
import { ContragentRatingSettings } from '@/core/settings';
import { isEmpty } from '@/core/utilities';
import { createWsseHeader } from './wsse-header';

/** The INNs that the rating service knows. */
export const ratedInn = /^(?!00)(\d{10}|\d{12})$/;

/** The way to the outside service that rates counterparties. */
@Injectable({ providedIn: 'root' })
export class RatingProvider {
  private readonly requestService = inject(AnonymousRequestService);

  /** There is such a service, and this is an INN for it. */
  canAsk(inn: string): boolean {
    return !!address() && ratedInn.test(inn);
  }

  /** What the service has at `path` under the INN; nothing when it can't be asked. An empty answer is a failure. */
  ask<T>(inn: string, path = '', options: RequestOptionsArgs = {}): Observable<T | undefined> {
    if (!this.canAsk(inn)) {
      return of(undefined);
    }
    const answer = defer(() => {
      const { Username, Password } = ContragentRatingSettings.Instance.Basic;
      const headers = { ...options.headers, 'X-WSSE': createWsseHeader(Username, Password) };
      return this.requestService.getLocked<T>(`${address()}/${inn}${path}`, {
        ...options,
        headers,
        isQuiet: true,
      });
    });
    return readData(answer).pipe(
      map((data) => {
        // What stands at a path may be a file, which has no members either.
        if (!data || (!path && isEmpty(data))) {
          throw ErrorModel.create('Сервис "Мое Дело Бюро" не отвечает');
        }
        return data;
      }),
    );
  }
}

function address(): string {
  return ContragentRatingSettings.Instance.EndPoints.GetContragentRatingWithoutClientPath;
}
