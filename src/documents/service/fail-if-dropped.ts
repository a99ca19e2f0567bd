import { Observable, throwIfEmpty } from 'rxjs';
import { ErrorModel } from '@/core/http';

/** A request that was dropped, as by a change of the company, may have reached the bank: it fails as unanswered. */
export function failIfDropped<Answer>(request: Observable<Answer>): Observable<Answer> {
  return request.pipe(throwIfEmpty(() => new ErrorModel()));
}
