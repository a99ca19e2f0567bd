/*
 * Reads the company's contracts, adds the payments to each, and keeps the finished list in the
 * data service's cache. The list is requested first, then the payments of all contracts side by
 * side, and the result appears once every one of those requests has ended. The lookups by id and
 * by unique number search that same list instead of asking for a single contract. A failure to
 * read payments leaves its contract in the list, whereas a failure of the list itself reaches the
 * caller.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, catchError, forkJoin, map, of, switchMap } from 'rxjs';
import { readData, requestService } from '@/core/http';
import { ServerRecord } from '@/core/utilities';
import { DocumentType } from '@/documents/basic';
import { DataService } from '@/user';
import { ContractPaymentModel } from './contract-payment-model';
import { CurrencyContractModel } from './currency-contract-model';
import { CurrencyControlSettings } from './currency-control-settings';

/**
 * Reading, removing and watching the list go by this one key, so they have to keep sharing it.
 */
const key = 'DEAL_PASS_LIST_KEY';

/** The documents that change the list when the bank has carried them out. */
const changes: readonly DocumentType[] = [
  'dealpass_contr_181',
  'dealpass_cred_181',
  'dealpass_renew_181',
  'dealpass_close_181',
];

/** The contracts that the company has registered with currency control. */
@Injectable({ providedIn: 'root' })
export class CurrencyContractService {
  private readonly requestService = inject(requestService);
  private readonly dataService = inject(DataService);

  /** Each with its payments. With `sync` the list is read anew, and the bank first brings it up to date. */
  getContractList(sync = false): Observable<CurrencyContractModel[]> {
    if (sync) {
      // `sync` isn't part of the key, so the stored list has to go first for the new request to be
      // made.
      this.dataService.removeByKey(key);
    }
    const url = CurrencyControlSettings.Instance.EndPoints.GetDealPassList;
    // What is cached are the contracts with their payments already set. An empty list is answered
    // by `of([])`, because `forkJoin` of nothing completes without a value and the caller would
    // get no list.
    return this.dataService.runCached({ key, tags: changes }, () =>
      readData(this.requestService.get<object>(url, { params: { sync } })).pipe(
        map((answer) => new ServerRecord(answer).list('dealPass')),
        map((records) =>
          records.map((record) => this.loadPaymentDealPass(new CurrencyContractModel(record))),
        ),
        switchMap((loads) => (loads.length ? forkJoin(loads) : of([]))),
      ),
    );
  }

  getContractById(id: string | number): Observable<CurrencyContractModel | undefined> {
    // The id is compared as text, so `17` and `'17'` find the same contract; when none matches the
    // result is `undefined`.
    return this.getContractList().pipe(map((contracts) => contracts.find(({ Id }) => Id === `${id}`)));
  }

  getContractByDpNum(number: string): Observable<CurrencyContractModel | undefined> {
    // Compares with the number as the bank sent it: `250400123354000011` can match, its masked
    // form `25040012/3354/0000/1/1` doesn't.
    return this.getContractList().pipe(map((contracts) => contracts.find(({ DpNum }) => DpNum === number)));
  }

  getPaymentDealPass(contractId: string): Observable<ContractPaymentModel[]> {
    const { GetCurrControlPaymentList } = CurrencyControlSettings.Instance.EndPoints;
    // The id is appended to the endpoint, encoded so that a slash or a question mark in it can't
    // change the address.
    const url = GetCurrControlPaymentList + encodeURIComponent(contractId);
    return readData(this.requestService.get<object>(url)).pipe(
      map((answer) => new ServerRecord(answer).list('currControlPayment')),
      map((records) => records.map((record) => new ContractPaymentModel(record))),
    );
  }

  /** The contract with its payments, or without them when they can't be read. */
  loadPaymentDealPass(contract: CurrencyContractModel): Observable<CurrencyContractModel> {
    // `forkJoin` fails as soon as one of its sources does, so the error is caught here, for each
    // contract by itself. Otherwise one unreadable set of payments would cost the whole list.
    return this.getPaymentDealPass(contract.Id).pipe(
      map((payments) => {
        // Changes the given contract and returns the same object, not a copy.
        contract.setPaymentDealPass(payments);
        return contract;
      }),
      catchError(() => of(contract)),
    );
  }

  onContractListChange(): Observable<unknown> {
    return this.dataService.onDataChange(key);
  }
}
