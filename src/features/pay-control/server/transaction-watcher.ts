import { Observable, Subject } from 'rxjs';
import { PayControlTransactionState } from './transactions';

/** A running watch over a transaction. */
export interface TransactionWatcher {
  readonly states: Observable<PayControlTransactionState>;
  stop(): void;
}

/** The watches that run, each under its key until it ends. */
export class TransactionWatcherContainer {
  private readonly watchers = new Map<string, TransactionWatcher>();

  getWatcher(key: string): TransactionWatcher | undefined {
    return this.watchers.get(key);
  }

  /** Begins to follow these states. */
  addWatcher(key: string, source: Observable<PayControlTransactionState>): TransactionWatcher {
    const states = new Subject<PayControlTransactionState>();
    const watcher = { states, stop: () => states.complete() };
    this.watchers.set(key, watcher);
    const polling = source.subscribe(states);
    const forget = () => {
      polling.unsubscribe();
      this.watchers.delete(key);
    };
    states.subscribe({ error: forget, complete: forget });
    return watcher;
  }

  removeWatcher(key: string): void {
    this.getWatcher(key)?.stop();
  }
}
