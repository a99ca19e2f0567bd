import { Injectable, inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { requestService } from '@/core/http';
import { unwrapFirstList } from '@/core/utilities';
import { readAnswer } from '@/documents';

/** Asks what the bank has made of each line of a register. */
@Injectable({ providedIn: 'root' })
export class RegisterStatusService {
  private readonly requestService = inject(requestService);

  /** `endpoint` is that of the register's kind. */
  getRegisterEmpStatuses(id: string, endpoint: string): Observable<object[]> {
    return readAnswer(this.requestService.getLocked<object | null>(endpoint, { params: { id } })).pipe(
      map((data) => (Array.isArray(data) ? (data as object[]) : unwrapFirstList<object>(data))),
    );
  }
}
