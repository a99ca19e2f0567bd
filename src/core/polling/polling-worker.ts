import { Observable, Observer, Subject } from 'rxjs';

/** One cycle of work. It tells its results on `output`, then calls `next` for another cycle or `stop` for none. */
export type PollingWork<T> = (next: () => void, stop: () => void, output: Observer<T>) => void;

export interface PollingOptions {
  /** The wait before each cycle, in ms; 10 s unless given. */
  interval?: number;
  /** The most cycles; no limit unless given. */
  times?: number;
  /** No cycle begins later than this many ms after the start; no limit unless given. */
  timeout?: number;
}

/** Repeats a piece of work until it says that it is done or a limit is reached. Cycles never overlap. */
export class PollingWorker<T = void> {
  private work: PollingWork<T> = keepTicking;
  private stopRun?: () => void;

  /** Without a function, every cycle only tells that it took place. */
  setWorker(work?: PollingWork<T>): this {
    this.work = work ?? keepTicking;
    return this;
  }

  /**
   * Starts the cycles, in place of any that still run; the first comes after one interval.
   * The polling ends with the stream: when the work ends it, and when its listeners have all left.
   */
  start({ interval, times, timeout }: PollingOptions = {}): Observable<T> {
    this.stop();
    const output = new Subject<T>();
    const startedAt = Date.now();
    let cycles = 0;
    let running = true;
    let wait: ReturnType<typeof setTimeout> | undefined;

    const stop = () => {
      running = false;
      clearTimeout(wait);
      // A cycle may still tell its result right after it has asked for the end.
      queueMicrotask(() => output.complete());
    };
    const mayGoOn = () =>
      running && (!times || times < 0 || cycles < times) && !hasRunOut(startedAt, timeout);
    const runCycle = () => {
      cycles++;
      this.work(next, stop, {
        next: (value) => output.next(value),
        error: (error: unknown) => (stop(), output.error(error)),
        complete: () => (stop(), output.complete()),
      });
    };
    const next = () => {
      if (mayGoOn()) {
        clearTimeout(wait);
        wait = setTimeout(() => (mayGoOn() ? runCycle() : stop()), interval || 10_000);
      } else {
        stop();
      }
    };

    this.stopRun = stop;
    next();
    return new Observable<T>((listener) => {
      const subscription = output.subscribe(listener);
      return () => {
        subscription.unsubscribe();
        if (!output.observed) {
          stop();
        }
      };
    });
  }

  /** Ends the polling and its stream. */
  stop(): void {
    this.stopRun?.();
  }
}

function keepTicking<T>(next: () => void, _stop: () => void, output: Observer<T>): void {
  next();
  output.next(undefined as T);
}

function hasRunOut(startedAt: number, timeout = 0): boolean {
  return timeout > 0 && Date.now() - startedAt >= timeout;
}
