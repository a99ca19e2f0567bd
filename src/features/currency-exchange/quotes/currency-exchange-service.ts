/*
 * Asks the bank's dealing desk for rates, quotes, commissions and dates, and turns the raw answers
 * into models. Most operations take the same path: the settings are checked for an address, the
 * request goes out through a shared helper, and the answer is mapped. They differ in what a
 * failure becomes: some pass the error on, others deliver null, false, an empty list or a quote
 * marked as an error. Only the settings for exchanges are cached.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, catchError, map, of } from 'rxjs';
import { readData, requestService } from '@/core/http';
import { ServerRecord } from '@/core/utilities';
import type { DocumentSetting } from '@/documents';
import { CacheType, DataService } from '@/user';
import { CurrencyExchangeSettings, ExchangeEndPoint } from './currency-exchange-settings';
import { DealDate, ExchangeCommission } from './deal-terms';
import { CurrencyPairRate, PrimeCurrencyPairs, readCurrencyPairs } from './pairs';
import { CurrencyRateModel, PolicyRate, PrimeRateQuote } from './rates';

type Answer = Observable<object | null>;

/** The bank's dealing desk: rates, quotes and terms. An operation whose path is empty delivers null and asks nothing. */
@Injectable({ providedIn: 'root' })
export class CurrencyExchangeService {
  private readonly requestService = inject(requestService);
  private readonly dataService = inject(DataService);

  /** The company's settings for exchanges; none while the bank doesn't give them. */
  getSettings(): Observable<DocumentSetting[]> {
    const url = addressOf('getSettings');
    // The error is caught outside the cache, so the empty list is handed out but not kept, and the
    // next call asks again. Caught inside, it would be stored as if it were the company's real
    // settings.
    return this.dataService
      .runCached({ key: url, type: CacheType.Personal }, () =>
        readData(this.requestService.getLocked<object | null>(url)).pipe(
          map((setup) => new ServerRecord(setup).list<DocumentSetting>('docSettings')),
        ),
      )
      .pipe(catchError(() => of([])));
  }

  getCurrPair(): Observable<CurrencyPairRate[] | null> {
    // The path of getCurrRate is the switch for the pairs and for both kinds of rate, not only for
    // its own operation.
    return ifSet('getCurrRate', () =>
      this.get('getCurrPair').pipe(
        map((answer) => readCurrencyPairs(new ServerRecord(answer).list('currencyPairList'))),
      ),
    );
  }

  getCurrPairPrime(): Observable<PrimeCurrencyPairs | null> {
    return ifSet('getCurrRate', () =>
      this.get('getCurrPairPrime').pipe(map((answer) => (answer ? new PrimeCurrencyPairs(answer) : null))),
    );
  }

  getCurrRate(body: object): Observable<CurrencyRateModel | null> {
    return ifSet('getCurrRate', () =>
      this.post('getCurrRate', body).pipe(map((answer) => new CurrencyRateModel(answer))),
    );
  }

  /** A failure is a quote with `IsError`. */
  getCurrRatePrime(body: object): Observable<PrimeRateQuote | null> {
    // The catch has to come before the map: a failure becomes null, and the model built from null
    // has no success flag, so the caller gets a quote with IsError and the general message instead
    // of a broken stream.
    return ifSet('getCurrRate', () =>
      this.post('getCurrRatePrime', body).pipe(
        catchError(() => of(null)),
        map((answer) => new PrimeRateQuote(answer)),
      ),
    );
  }

  getRateFromPolicy(policyNumber: string): Observable<PolicyRate | null> {
    // An empty answer still gives a PolicyRate, but one without a policy number or validity date.
    return ifSet('getRateFromPolicy', () =>
      this.get('getRateFromPolicy', { policyNumber }).pipe(
        map((answer) => new PolicyRate(answer, policyNumber)),
      ),
    );
  }

  /** Whether a rate still holds. */
  getRateValidity(body: object): Observable<boolean | null> {
    return ifSet('getRateValidity', () =>
      this.post('getRateValidity', body).pipe(
        map((answer) => new ServerRecord(answer).text('result') === 'true'),
      ),
    );
  }

  /** Whether the company gets a better rate; false when the bank refuses or doesn't answer. */
  checkPreferredRate(params: object): Observable<boolean | null> {
    // Any answer counts as yes, as its content isn't read; only an error gives false.
    return ifSet('checkPreferredRate', () =>
      this.get('checkPreferredRate', params).pipe(
        map(() => true),
        catchError(() => of(false)),
      ),
    );
  }

  /** The commission as the bank sends it. */
  getCommission(body: object): Answer {
    return ifSet('getCommission', () => this.post('getCommission', body));
  }

  /** Null when the bank doesn't say it. */
  getCommissionPrime(body: object): Observable<ExchangeCommission | null> {
    // Null covers three cases: the operation is switched off, the answer is empty, or the request
    // failed. Use getCommission where the error itself matters.
    return readIfAny(this.getCommission(body), ExchangeCommission);
  }

  /** Null when the bank doesn't say it. */
  getDealDate(body: object): Observable<DealDate | null> {
    return ifSet('getDealDate', () => readIfAny(this.post('getDealDate', body), DealDate));
  }

  private get(name: ExchangeEndPoint, params?: object): Answer {
    return readData(this.requestService.get<object | null>(addressOf(name), { params }));
  }

  private post(name: ExchangeEndPoint, body: object): Answer {
    return readData(this.requestService.post<object | null>(addressOf(name), body));
  }
}

/**
 * The settings are read at every call, so a changed path or prefix works without a new service.
 */
function addressOf(name: ExchangeEndPoint): string {
  return CurrencyExchangeSettings.Instance.EndPoints.addressOf(name);
}

/**
 * The address is checked when the operation is called, not when its stream is subscribed to. With
 * an empty one the callback never runs, so no request is even built.
 */
function ifSet<T>(name: ExchangeEndPoint, ask: () => Observable<T>): Observable<T | null> {
  return addressOf(name) ? ask() : of(null);
}

/**
 * The catch stands after the map, so an error thrown while the model is built also ends as null.
 */
function readIfAny<T>(answer: Answer, Model: new (record: object) => T): Observable<T | null> {
  return answer.pipe(
    map((record) => (record ? new Model(record) : null)),
    catchError(() => of(null)),
  );
}
