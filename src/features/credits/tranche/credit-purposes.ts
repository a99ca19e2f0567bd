import { Injectable, inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { AnonymousRequestService, readData } from '@/core/http';
import { ProductSettings } from '@/core/settings';
import { BusinessProductTypeModel } from '@/documents';
import { CacheType, DataService } from '@/user';

/** What the bank gives credit for. */
@Injectable({ providedIn: 'root' })
export class CreditPurposes {
  private readonly dataService = inject(DataService);
  private readonly anonymous = inject(AnonymousRequestService);

  getAll(): Observable<BusinessProductTypeModel[]> {
    const url = ProductSettings.Instance.ProductEndPoints.GetServiceEndPoints('credit_purpose');
    return this.dataService.runCached({ key: 'CREDIT_PURPOSE', type: CacheType.Public }, () =>
      readData(this.anonymous.getLocked<object>(url)).pipe(
        map((data) => BusinessProductTypeModel.prepareData(data)),
      ),
    );
  }
}

/** The names of purposes whose codes are joined by ";". */
export function creditPurposesByCodes(codes: string): Observable<string> {
  const nameOf = (code: string, purposes: readonly BusinessProductTypeModel[]) =>
    purposes.find(({ Code }) => Code === code)?.Caption ?? code;
  return inject(CreditPurposes)
    .getAll()
    .pipe(
      map((purposes) =>
        codes
          .split(';')
          .map((code) => nameOf(code, purposes))
          .join(', '),
      ),
    );
}
