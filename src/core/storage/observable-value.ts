import { signal, untracked } from '@angular/core';
import { Observable, Subject } from 'rxjs';

/** One value that announces its changes, to templates as well. */
export class ObservableValue<T> {
  private readonly current;
  private readonly changes = new Subject<T>();

  /** Each new value from now on. */
  readonly ValueChanges: Observable<T> = this.changes.asObservable();

  constructor(value: T) {
    this.current = signal(value);
  }

  get Value(): T {
    return this.current();
  }

  /** With `force` the same value is announced again. */
  update(value: T, force = false): void {
    if (force || value !== untracked(this.current)) {
      this.current.set(value);
      this.changes.next(value);
    }
  }
}
