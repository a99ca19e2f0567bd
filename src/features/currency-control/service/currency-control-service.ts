import { Injectable, inject } from '@angular/core';
import { Observable, map, of, switchMap } from 'rxjs';
import { readData, requestService } from '@/core/http';
import { ApiPaths } from '@/core/settings';
import { ServerRecord } from '@/core/utilities';
import { HistoryService } from '@/history';
import { CurrencyControlSettings } from '@/payments/contracts';
import { DataService, DictionaryService, DictionaryType } from '@/user';
import { CurrencyReceiptNoticeModel, NoticeKind } from '../notices/currency-receipt-notice-model';
import { ConfirmingDocumentModel } from './confirming-document-model';
import { EntitledPersonModel } from './entitled-person-model';
import { InqConfEntriesModel } from './inq-conf-entries-model';

type Notice = CurrencyReceiptNoticeModel;

const confirmingDocumentsKey = 'CUR_RCO_GTD_CONF_DOC';

/** What currency control knows of the company, besides its contracts: those are in `CurrencyContractService`. */
@Injectable({ providedIn: 'root' })
export class CurrencyControlService {
  private readonly requestService = inject(requestService);
  private readonly dataService = inject(DataService);
  private readonly historyService = inject(HistoryService);
  private readonly dictionaryService = inject(DictionaryService);

  /** With `sync` the list is read anew, and the bank first brings it up to date. */
  getConfDocList(sync = false): Observable<ConfirmingDocumentModel[]> {
    if (sync) {
      this.dataService.removeByKey(confirmingDocumentsKey);
    }
    return this.getCached(confirmingDocumentsKey, this.endpoints.GetGtdConfDocList, { sync }).pipe(
      map((answer) => new ServerRecord(answer).list('gtdConfDoc')),
      map((records) => records.map((record) => new ConfirmingDocumentModel(record))),
    );
  }

  /** All of them, or those of this name. */
  getEntitledPerson(fio?: string): Observable<EntitledPersonModel[]> {
    const url = this.endpoints.GetEntitledPerson;
    return (fio ? this.get(url, { fio }) : this.getCached('CUR_RKO_ENTITLED_PERSON', url)).pipe(
      map((answer) => new ServerRecord(answer).list('entitledPersonElement')),
      map((records) => records.map((record) => new EntitledPersonModel(record))),
    );
  }

  getInqConfEntries(): Observable<InqConfEntriesModel> {
    return this.getCached('INQ_CONF_ENTRIES', this.endpoints.GetInqConfEntries).pipe(
      map((answer) => new InqConfEntriesModel(answer)),
    );
  }

  getDealPassCloseGroundList(): Observable<object[]> {
    const url = `${ApiPaths.ClientRestPath}curr/dealpass_close_181/info/dealPassCloseGroundList`;
    return this.getCached('DEAL_PASS_CLOSE_GROUND_LIST', url).pipe(
      map((answer) => new ServerRecord(answer).list('dealPassCloseGroundList')),
    );
  }

  /** The sections and items of the bank's control statement, which a change refers to. */
  getContractRenewEntries(): Observable<object> {
    return this.getCached(
      'CONTRACT_RENEW_ENTRIES',
      `${ApiPaths.ClientRestPath}curr/dp_renew_181/info/entries`,
    );
  }

  getSupportDocuments(): Observable<object> {
    return this.getCached('SUPPORT_DOCUMENTS', this.endpoints.GetSupportDocuments);
  }

  getCurrTransitOptions(): Observable<object> {
    return readData(this.requestService.postLocked<object>(this.endpoints.GetCurrTransitOptions, {}));
  }

  /** The notices of rubles that came from non-residents. */
  getReceiptNonResidents(): Observable<Notice[]> {
    return this.getNotices('receipt_non_residents');
  }

  getReceiptNonResidentById(id: string): Observable<Notice | undefined> {
    return this.getReceiptNonResidents().pipe(map((notices) => notices.find(({ Id }) => Id === id)));
  }

  /** The notices of currency that came to a transit account. */
  getTransferToTransit(): Observable<Notice[]> {
    return this.getNotices('transfer_to_transit').pipe(
      switchMap((notices) =>
        notices.every(({ Currency }) => Currency) ? of(notices) : this.nameCurrencies(notices),
      ),
    );
  }

  getTransferToTransitById(id: string): Observable<Notice | undefined> {
    return this.getTransferToTransit().pipe(map((notices) => notices.find(({ Id }) => Id === id)));
  }

  getTransferToTransitByNumber(number: string): Observable<Notice | undefined> {
    return this.getTransferToTransit().pipe(
      map((notices) => notices.find(({ DocNumber }) => DocNumber === number)),
    );
  }

  private get endpoints() {
    return CurrencyControlSettings.Instance.EndPoints;
  }

  private get(url: string, params?: object): Observable<object> {
    return readData(this.requestService.get<object>(url, { params }));
  }

  private getCached(key: string, url: string, params?: object): Observable<object> {
    return this.dataService.runCached({ key }, () => this.get(url, params));
  }

  private getNotices(kind: NoticeKind): Observable<Notice[]> {
    return this.historyService
      .getDocuments({ doc_module: 'qorsaul_curr', doc_type: kind })
      .pipe(
        map((documents) => documents.filter((document) => document instanceof CurrencyReceiptNoticeModel)),
      );
  }

  /** The bank's dictionary may know a currency that the app's own table lacks. */
  private nameCurrencies(notices: Notice[]): Observable<Notice[]> {
    return this.dictionaryService.getDictionary(DictionaryType.currency).pipe(
      map((currencies) => {
        for (const notice of notices) {
          notice.Currency ??= currencies.find(({ Code }) => Code === notice.CurrCode)?.IsoCode ?? '';
        }
        return notices;
      }),
    );
  }
}
