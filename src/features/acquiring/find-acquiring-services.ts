import { inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { ClientRequestService } from '@/requests';

/** The captions of kinds of acquiring, from their codes joined by commas. A code without a caption shows as it is. */
export function findAcquiringServices(codes: string): Observable<string> {
  return inject(ClientRequestService)
    .getAcquiringServices()
    .pipe(
      map((services) => new Map(services.map(({ Code, Caption }) => [Code, Caption]))),
      map((captions) =>
        codes
          .split(',')
          .map((code) => captions.get(code) || code)
          .join(', '),
      ),
    );
}
