import { Observable, ReplaySubject, defer } from 'rxjs';
import { ObservableValue } from '@/core/storage';
import { newGuid } from '@/core/utilities';

/** The requests that are under way, by a key under which a second caller finds them. */
export class StartedRequestsContainer {
  /** How many there are. */
  readonly Counter = new ObservableValue(0);

  private readonly streams = new Map<string, Observable<unknown>>();

  get<T>(key: string): Observable<T> | undefined {
    return this.streams.get(key) as Observable<T> | undefined;
  }

  /** Keeps the stream until it delivers or ends, or until the returned function is called. */
  add(stream: Observable<unknown>, key = newGuid()): () => void {
    const forget = () => {
      if (this.streams.get(key) === stream) {
        this.remove(key);
      }
    };
    this.streams.set(key, stream);
    this.Counter.update(this.count());
    stream.subscribe({ next: forget, error: forget, complete: forget });
    return forget;
  }

  /** Joins what runs under the key, or starts it now. The result is kept for whoever subscribes. */
  run<T>(start: () => Observable<T>, key: string): Observable<T> {
    const running = this.get<T>(key);
    if (running) {
      return running;
    }
    const result = new ReplaySubject<T>(1);
    const shared = result.asObservable();
    this.add(shared, key);
    defer(start).subscribe(result);
    return shared;
  }

  remove(key: string): void {
    this.streams.delete(key);
    this.Counter.update(this.count());
  }

  removeAll(): void {
    this.streams.clear();
    this.Counter.update(0);
  }

  count(): number {
    return this.streams.size;
  }
}
