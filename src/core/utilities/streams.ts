import { Observable, buffer, connect, debounceTime, filter, firstValueFrom } from 'rxjs';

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
