/*
 * Fetches the offered programs and their groups through a cache, and posts a new credit request
 * past it. Both lists go through getList, which differs only by key, address and model class.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { readData, requestService } from '@/core/http';
import { ProductSettings } from '@/core/settings';
import { ServerRecord, asRecords } from '@/core/utilities';
import { CacheType, DataService } from '@/user';
import { CreditProgramGroupModel, CreditProgramModel } from './credit-program-model';

/** The credits that the bank offers. */
@Injectable({ providedIn: 'root' })
export class CreditProgramService {
  private readonly requestService = inject(requestService);
  private readonly dataService = inject(DataService);

  /**
   * The key must differ from that of the groups, or one list could be answered with the other's
   * models.
   */
  getCreditProducts(): Observable<CreditProgramModel[]> {
    const url = ProductSettings.Instance.ProductEndPoints.GetProgCredit;
    return this.getList('PROG_CREDIT_LIST_KEY', url, CreditProgramModel);
  }

  getCreditTypeGroup(): Observable<CreditProgramGroupModel[]> {
    const url = ProductSettings.Instance.ProductEndPoints.GetProgGroupCredit;
    return this.getList('PROG_CREDIT_GROUP_LIST_KEY', url, CreditProgramGroupModel);
  }

  /** Saves a request for a credit without a form, and delivers its id. */
  createCreditCorporate(body: object): Observable<string> {
    const url = ProductSettings.Instance.ProductEndPoints.CreateCredit;
    // Reads the id as text from the unwrapped answer.
    return readData(this.requestService.post<object>(url, body)).pipe(
      map((data) => new ServerRecord(data).text('id')),
    );
  }

  private getList<Model>(
    key: string,
    url: string,
    model: new (record: object) => Model,
  ): Observable<Model[]> {
    // The request is made inside the callback, which leaves it to runCached whether to call it.
    // The mapping sits there too, so runCached receives finished models, not raw records.
    return this.dataService.runCached({ key, type: CacheType.Personal }, () =>
      readData(this.requestService.getLocked<object>(url)).pipe(
        map((data) => asRecords(data).map((record) => new model(record))),
      ),
    );
  }
}
