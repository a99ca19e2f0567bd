import { AsyncSubject, Observable, catchError, defer, forkJoin, map, of } from 'rxjs';

/** Runs the registered loads together and tells when all are done. */
export class TaskRunner {
  private tasks: RunnerTask[] = [];

  /** Adds a load; it starts with the next `run`. */
  registerTask(load: () => Observable<unknown>): { unregister: () => void } {
    const task = new RunnerTask(load);
    this.tasks.push(task);
    return { unregister: () => (this.tasks = this.tasks.filter((other) => other !== task)) };
  }

  /** Starts every load that isn't running yet. The stream delivers once, when all are done. */
  run(failuresAsEmpty = true): Observable<void> {
    const results = this.tasks.map((task) => task.run());
    const awaited = failuresAsEmpty
      ? results.map((result) => result.pipe(catchError(() => of(undefined))))
      : results;
    return awaited.length ? forkJoin(awaited).pipe(map(() => undefined)) : of(undefined);
  }

  getTaskCount(): number {
    return this.tasks.length;
  }

  /** Forgets every load; running ones go on. */
  reset(): void {
    this.tasks = [];
  }
}

class RunnerTask {
  private running?: Observable<void>;

  constructor(private readonly load: () => Observable<unknown>) {}

  /** Joins the run that is under way, or starts one. It is done with the first value, and also at an end without any. */
  run(): Observable<void> {
    if (this.running) {
      return this.running;
    }
    const result = new AsyncSubject<void>();
    this.running = result;
    const forget = () => (this.running = undefined);
    result.subscribe({ error: forget, complete: forget });

    const finish = () => {
      result.next();
      result.complete();
    };
    defer(this.load).subscribe({ next: finish, complete: finish, error: (error) => result.error(error) });
    return result;
  }
}
