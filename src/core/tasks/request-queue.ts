import { AsyncSubject, Observable, Subject, defaultIfEmpty, forkJoin, of } from 'rxjs';

interface QueuedRequest {
  start: () => Observable<unknown>;
  /** What the caller holds until the request is sent again. */
  caller: Subject<unknown>;
}

/** Requests that wait to be sent again. */
export class RequestQueue {
  private items: QueuedRequest[] = [];

  get isEmpty(): boolean {
    return !this.items.length;
  }

  /** Puts a request by. The stream carries its answer once `start` sent it again. */
  enqueue<T>(start: () => Observable<T>): Observable<T> {
    const caller = new Subject<T>();
    this.items.push({ start, caller: caller as Subject<unknown> });
    return caller.asObservable();
  }

  /** Sends every request that somebody still waits for. Delivers once all have ended, or fails with the first failure. */
  start(): Observable<unknown> {
    const wanted = this.items.splice(0).filter(({ caller }) => caller.observed);
    const answers = wanted.map(({ start, caller }) => {
      const answer = new AsyncSubject<unknown>();
      answer.subscribe(caller);
      start().subscribe(answer);
      return answer.pipe(defaultIfEmpty(undefined));
    });
    return answers.length ? forkJoin(answers) : of([]);
  }

  /** Ends every request without an answer. */
  cancel(): void {
    this.items.splice(0).forEach(({ caller }) => caller.complete());
  }
}
