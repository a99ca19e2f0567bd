import { Injectable, inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { readData, requestService } from '@/core/http';
import { ProductSettings } from '@/core/settings';
import { asRecords } from '@/core/utilities';
import { CacheType, DataService } from '@/user';
import { DepositProgram } from './deposit-program';

/** The deposits that the bank offers to companies. */
@Injectable({ providedIn: 'root' })
export class DepositProgramService {
  private readonly requestService = inject(requestService);
  private readonly dataService = inject(DataService);

  getDepositProgram(): Observable<DepositProgram[]> {
    const url = ProductSettings.Instance.ProductEndPoints.GetServiceEndPoints('prog_contr_ul');
    return this.dataService.runCached({ key: 'DEPOSIT_PROGRAM_KEY', type: CacheType.Personal }, () =>
      readData(this.requestService.getLocked<object>(url)).pipe(
        map((data) => asRecords(data).map((record) => new DepositProgram(record))),
      ),
    );
  }

  getDepositProgramById(id: string | number): Observable<DepositProgram | undefined> {
    return this.getDepositProgram().pipe(map((programs) => programs.find(({ Id }) => Id === Number(id))));
  }
}
