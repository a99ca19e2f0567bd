import {
  Observable,
  buffer,
  catchError,
  connect,
  debounceTime,
  defaultIfEmpty,
  filter,
  firstValueFrom,
  of,
  timeout,
} from 'rxjs';

/** Longer than this, in ms, nobody who signs or recalls a document waits for what they don't need. */
const patience = 5000;

/** Collects the values of a stream and gives them as one list once it has been quiet for the pause (ms). */
export function bufferUntilPause<T>(source: Observable<T>, pause: number): Observable<T[]> {
  return source.pipe(
    connect((values) => values.pipe(buffer(values.pipe(debounceTime(pause))))),
    filter((list) => list.length > 0),
  );
}

/** The first value of a stream, or nothing when it ends without one. */
export function firstValueIfAny<T>(source: Observable<T>): Promise<T | undefined> {
  return firstValueFrom(source, { defaultValue: undefined });
}

/** For what a page can do without: nothing stands in for an answer that fails or never comes. */
export function ifItComes<T>(answer: Observable<T>): Observable<T | undefined> {
  return answer.pipe(
    catchError(() => of(undefined)),
    defaultIfEmpty(undefined),
  );
}

/** The same where every second counts: an answer that takes longer than a few of them doesn't come. */
export function ifItComesSoon<T>(answer: Observable<T>): Observable<T | undefined> {
  return ifItComes(answer.pipe(timeout({ first: patience })));
}

/** A stream behind `then`: the callback gets each later value, after the work that raised it has finished. */
export function toThenable<T>(source: Observable<T>): { then(callback: (value: T) => void): void } {
  return { then: (callback) => void source.subscribe((value) => queueMicrotask(() => callback(value))) };
}
