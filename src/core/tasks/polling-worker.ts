import { Observable, Subject } from 'rxjs';

/** One cycle: it gives its results to `output`, which it may end, and asks for the next cycle or stops. */
export type PollingCycle<T> = (next: () => void, stop: () => void, output: Subject<T>) => void;

export interface PollingOptions {
  /** Pause before each cycle, in ms. */
  interval?: number;
  /** Most cycles. */
  times?: number;
  /** No cycle starts later than this after the start, in ms. */
  timeout?: number;
}

/** Repeats a piece of work until it has what it wants, or a limit is reached. */
export class PollingWorker<T = void> {
  private isRunning = false;
  private cycle: PollingCycle<T> = (next) => next();

  setWorker(cycle: PollingCycle<T>): this {
    this.cycle = cycle;
    return this;
  }

  /** The first cycle follows after one interval. The stream ends when the polling does. */
  start({ interval, times, timeout }: PollingOptions = {}): Observable<T> {
    const output = new Subject<T>();
    const startedAt = Date.now();
    let cycles = 0;
    this.isRunning = true;

    const goesOn = () => {
      const isOver = (times && cycles >= times) || (timeout && Date.now() - startedAt >= timeout);
      if (isOver || !this.isRunning) {
        this.stop();
        output.complete();
        return false;
      }
      return true;
    };
    const next = () => {
      if (goesOn()) {
        setTimeout(() => {
          if (goesOn()) {
            cycles++;
            this.cycle(next, () => this.stop(), output);
          }
        }, interval || 10_000);
      }
    };
    next();
    return output.asObservable();
  }

  /** No further cycle starts. */
  stop(): void {
    this.isRunning = false;
  }
}
