import { Injectable, inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { AnonymousRequestService, RequestOptionsArgs, readData } from '@/core/http';
import { DictionarySettings } from '@/core/settings';
import { asRecords } from '@/core/utilities';
import { CacheType, DataService } from '../cache/data-service';
import { BankContactItem, BankDirectoryItem, RussianBankItem } from './bank-items';

/** What a branch is looked for by. */
export interface BankFilter {
  id?: string;
  abs_code?: string;
  bik?: string;
  shortname?: string;
  name?: string;
}

/** The bank's branches and contacts, and the directory of all Russian banks. */
@Injectable({ providedIn: 'root' })
export class BankService {
  private readonly requestService = inject(AnonymousRequestService);
  private readonly dataService = inject(DataService);

  /** The branches of this bank; only a full list is kept. */
  getBanks(filter?: BankFilter): Observable<BankDirectoryItem[]> {
    return filter
      ? this.load('banks', BankDirectoryItem, filter)
      : this.keep('BANKS', () => this.load('banks', BankDirectoryItem));
  }

  /** Every bank to which rubles can be paid. Without this list a form would call a right BIK wrong. */
  getBanksRu(): Observable<RussianBankItem[]> {
    return this.keep('BANKS_RU', () => this.load('banks_ru', RussianBankItem));
  }

  getContactsBanks(options?: RequestOptionsArgs): Observable<BankContactItem[]> {
    return this.keep('BANK_CONTACTS', () => this.load('contacts', BankContactItem, {}, options));
  }

  private keep<T>(key: string, load: () => Observable<T>): Observable<T> {
    return this.dataService.runCached({ key, type: CacheType.Public }, load);
  }

  private load<T>(
    service: string,
    Item: new (record: object) => T,
    filter?: BankFilter,
    options?: RequestOptionsArgs,
  ): Observable<T[]> {
    const url = DictionarySettings.Instance.EndPoints.DictionaryBasePath;
    return readData(
      this.requestService.get<object[]>(url, { ...options, params: { service, ...filter } }),
    ).pipe(map((records) => asRecords(records).map((record) => new Item(record))));
  }
}
