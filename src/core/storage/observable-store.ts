import { BehaviorSubject, Observable } from 'rxjs';

/** A data set that is loaded once: until `init` it holds a stand-in. */
export class ObservableStore<T> {
  private readonly values: BehaviorSubject<T>;
  private loaded = false;

  constructor(value: T) {
    this.values = new BehaviorSubject(value);
  }

  get Initialized(): boolean {
    return this.loaded;
  }

  get StorageRaw(): T {
    return this.values.value;
  }

  /** The value now and every later one. */
  get Storage(): Observable<T> {
    return this.values.asObservable();
  }

  init(value: T): void {
    this.loaded = true;
    this.update(value);
  }

  update(value: T): void {
    this.values.next(value);
  }
}
