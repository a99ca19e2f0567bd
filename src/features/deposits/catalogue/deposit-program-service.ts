import { Injectable, inject } from '@angular/core';
import { Observable, filter, map, tap } from 'rxjs';
import { readData, requestService } from '@/core/http';
import type { RequestOptionsArgs } from '@/core/http';
import { ProductSettings } from '@/core/settings';
import { asRecords } from '@/core/utilities';
import { CacheType, DataService } from '@/user';
import { DepositProgram } from './deposit-program';

const cacheKey = { key: 'DEPOSIT_PROGRAM_KEY', type: CacheType.Personal };

/** The deposits that the bank offers to companies. */
@Injectable({ providedIn: 'root' })
export class DepositProgramService {
  private readonly requestService = inject(requestService);
  private readonly dataService = inject(DataService);

  getDepositProgram(): Observable<DepositProgram[]> {
    return this.dataService.runCached(cacheKey, () => this.load());
  }

  /** Asks the bank again, as it changes its rates while the app is open. Until it names any, the former list stays. */
  renewPrograms(): Observable<DepositProgram[]> {
    return this.load({ isQuiet: true }).pipe(
      filter(({ length }) => length > 0),
      tap((programs) => this.dataService.setCached(cacheKey, programs)),
    );
  }

  onProgramChange(): Observable<unknown> {
    return this.dataService.onDataChange(cacheKey.key);
  }

  getDepositProgramById(id: string | number): Observable<DepositProgram | undefined> {
    return this.getDepositProgram().pipe(map((programs) => programs.find(({ Id }) => Id === Number(id))));
  }

  private load(options?: RequestOptionsArgs): Observable<DepositProgram[]> {
    const url = ProductSettings.Instance.ProductEndPoints.GetServiceEndPoints('prog_contr_ul');
    return readData(this.requestService.getLocked<object>(url, options)).pipe(
      map((data) => asRecords(data).map((record) => new DepositProgram(record))),
    );
  }
}
