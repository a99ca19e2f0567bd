import { Injectable, inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { readData, requestService } from '@/core/http';
import { asRecords, unwrapFirstList } from '@/core/utilities';

/** Asks what the bank has made of each line of a register. */
@Injectable({ providedIn: 'root' })
export class RegisterStatusService {
  private readonly requestService = inject(requestService);

  /** `endpoint` is that of the register's kind. */
  getRegisterEmpStatuses(id: string, endpoint: string): Observable<object[]> {
    return readData(this.requestService.getLocked<object | null>(endpoint, { params: { id } })).pipe(
      map((data) => (Array.isArray(data) ? asRecords(data as object[]) : unwrapFirstList<object>(data))),
    );
  }
}
