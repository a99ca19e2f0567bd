import { MonoTypeOperatorFunction, Observable, catchError, map, tap, throwIfEmpty } from 'rxjs';
import { ErrorModel } from './error-model';

/** What the user reads when a change got no answer. */
export interface UnansweredTexts {
  /** The bank, asked again, hasn't made it. */
  readonly notDone: string;
  /** The bank doesn't say whether it has. */
  readonly unknown: string;
}

/**
 * For a change that can be seen at the bank: when it fails, `isDone` looks there. So a lost or an empty answer is no
 * failure of what was done, nor is a refusal to do it twice: browsers repeat a request whose connection broke.
 *
 *     readData(request).pipe(confirmAtBank(() => this.isListed(id), { notDone: '…', unknown: '…' }))
 */
export function confirmAtBank<T>(
  isDone: () => Observable<boolean>,
  { notDone, unknown }: UnansweredTexts,
): MonoTypeOperatorFunction<T | undefined> {
  return (request) =>
    request.pipe(
      tap((answer) => {
        if (answer === null) {
          throw new ErrorModel();
        }
      }),
      catchError((error: unknown) => {
        const failure = ErrorModel.safeCast(error);
        return isDone().pipe(
          throwIfEmpty(),
          catchError(() => {
            throw failure.explainUnanswered(unknown);
          }),
          map((isProved) => {
            if (!isProved) {
              throw failure.explainUnanswered(notDone);
            }
            return undefined;
          }),
        );
      }),
      // A request that was dropped, as by a change of the company, may have reached the bank: there it can't be asked.
      throwIfEmpty(() => new ErrorModel().explainUnanswered(unknown)),
    );
}
