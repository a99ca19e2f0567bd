import { inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { RkoService } from './rko-service';

/** "Старт (12 мес.)", for a document that names a package by its id. */
export function rkoNameByPackageId(id: string): Observable<string | undefined> {
  return inject(RkoService)
    .getPackageById(id)
    .pipe(map((found) => found?.Caption));
}
