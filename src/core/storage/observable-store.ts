import { BehaviorSubject, Observable } from 'rxjs';

/** The last value of a set of data, and whether it was ever loaded. */
export class ObservableStore<T> {
  /** The current value at once, then every later one. */
  readonly Storage: Observable<T>;

  private readonly values: BehaviorSubject<T>;
  private isLoaded = false;

  constructor(value: T) {
    this.values = new BehaviorSubject(value);
    this.Storage = this.values.asObservable();
  }

  get StorageRaw(): T {
    return this.values.value;
  }

  get Initialized(): boolean {
    return this.isLoaded;
  }

  /** Takes the loaded data. */
  init(value: T): void {
    this.isLoaded = true;
    this.update(value);
  }

  /** Takes a value that says nothing about the data being loaded. */
  update(value: T): void {
    this.values.next(value);
  }
}
