/*
 * Fetches the terms for a minimum balance and the agreements and operations under one. The two
 * terms methods go through the anonymous service and write the answer into the request object they
 * were given, then deliver that same object. The two list methods share `getRecords`, which caches
 * the raw records; the models are built from them afterwards, for each subscription.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, map, of } from 'rxjs';
import { AnonymousRequestService, readData, requestService } from '@/core/http';
import { ProductSettings } from '@/core/settings';
import { ServerRecord, asRecords } from '@/core/utilities';
import { DataService } from '@/user';
import { NsoAgreementModel } from './nso-agreement-model';
import { NsoOperationModel } from './nso-operation-model';

/** A question about the terms of a minimum balance, with the place for its answer. */
export interface NsoRequest {
  InterestRate?: number;
  toDto(): { curr_code: string; amount?: number; days?: number };
  /**
   * Has to accept undefined, which it receives when the bank's list of conditions is empty.
   */
  fromDTo(condition?: object): void;
}

/** The bank's terms for a minimum balance, and the company's agreements on one. */
@Injectable({ providedIn: 'root' })
export class NsoService {
  private readonly requestService = inject(requestService);
  private readonly anonymous = inject(AnonymousRequestService);
  private readonly dataService = inject(DataService);

  getNsoConditions<Request extends NsoRequest>(request: Request): Observable<Request> {
    // Conditions depend on the currency alone here; an amount or a term in the request is not
    // sent.
    const params = { curr_code: request.toDto().curr_code };
    const url = ProductSettings.Instance.ProductEndPoints.GetNsoConditions;
    return readData(this.anonymous.get<object>(url, { params })).pipe(
      map((conditions) => {
        request.fromDTo(asRecords(conditions).at(0));
        return request;
      }),
    );
  }

  getNsoRates<Request extends NsoRequest>(request: Request): Observable<Request> {
    const url = ProductSettings.Instance.ProductEndPoints.GetNsoRates;
    return readData(this.anonymous.get<object>(url, { params: request.toDto() })).pipe(
      map((rates) => {
        // Only the first record counts, and its rate replaces whatever the request held before.
        request.InterestRate = new ServerRecord(asRecords(rates).at(0)).number('rate');
        return request;
      }),
    );
  }

  getNsoContracts(): Observable<NsoAgreementModel[]> {
    const url = ProductSettings.Instance.ProductEndPoints.GetNsoContracts;
    return this.getRecords('NSO_CONTRACTS_KEY', url, 'nso').pipe(
      map((records) => records.map((record) => new NsoAgreementModel(record))),
    );
  }

  getNsoOperations(accountNumber: string): Observable<NsoOperationModel[]> {
    // The account number is part of the cache key, so the operations of one account are not
    // delivered for another.
    const url = ProductSettings.Instance.ProductEndPoints.GetNsoOperations;
    // The bank misspells "operations".
    return this.getRecords(`NSO_OPERATIONS_KEY${accountNumber}`, url, 'opearations', { accountNumber }).pipe(
      map((records) => records.map((record) => new NsoOperationModel(record))),
    );
  }

  /** The answer is the list, or holds it as `member`. A bank without the address has none. */
  private getRecords(
    key: string,
    url: string | null | undefined,
    member: string,
    params?: Record<string, string>,
  ): Observable<object[]> {
    // Returning before the cache is touched means this empty list is not stored under the key.
    if (!url) {
      return of([]);
    }
    // The request is built inside the callback, which leaves it to `runCached` whether one is
    // made.
    return this.dataService.runCached({ key }, () =>
      readData(this.requestService.get<object | null>(url, { params })).pipe(
        map((data) =>
          Array.isArray(data) ? asRecords(data as object[]) : new ServerRecord(data).list(member),
        ),
      ),
    );
  }
}
