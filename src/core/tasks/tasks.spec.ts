/*
 * Checks what callers can rely on when they start loads together or show placeholders. The runner
 * cases use subjects and ready-made observables, so outcomes arrive synchronously and nothing has
 * to be awaited. The placeholder case moves a fake clock, which must be in place before the
 * service starts its timer.
 */
import { TestBed } from '@angular/core/testing';
import { EMPTY, NEVER, Subject, throwError } from 'rxjs';
import { SkeletonService, TaskRunner } from '.';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

describe('TaskRunner', () => {
  it('is done at once without loads', () => {
    const done = vi.fn();
    new TaskRunner().run().subscribe(done);
    expect(done).toHaveBeenCalledOnce();
  });

  it('starts a running load once and tells everybody who waits', () => {
    const runner = new TaskRunner();
    const answer = new Subject<number>();
    const load = vi.fn(() => answer);
    const done = vi.fn();
    runner.registerTask(load);
    runner.registerTask(() => EMPTY);
    runner.run().subscribe(done);
    runner.run().subscribe(done);
    expect(load).toHaveBeenCalledOnce();
    expect(done).not.toHaveBeenCalled();
    // The subject never completes, so it is the first value that ends the wait for both runs.
    answer.next(1);
    expect(done).toHaveBeenCalledTimes(2);
    // Nobody subscribes here: `run()` starts the loads by itself, and a load that has finished
    // starts anew.
    runner.run();
    expect(load).toHaveBeenCalledTimes(2);
  });

  it('counts a failure as done or passes it on', () => {
    const runner = new TaskRunner();
    const done = vi.fn();
    const failed = vi.fn();
    runner.registerTask(() => throwError(() => 'offline'));
    runner.run().subscribe(done);
    expect(done).toHaveBeenCalledOnce();
    runner.run(false).subscribe({ error: failed });
    expect(failed).toHaveBeenCalledWith('offline');
  });

  it('no longer waits for a load that was taken away', () => {
    const runner = new TaskRunner();
    const done = vi.fn();
    // Were it still registered, `done` would never be called, as `NEVER` neither emits nor ends.
    runner.registerTask(() => NEVER).unregister();
    runner.run().subscribe(done);
    expect(done).toHaveBeenCalledOnce();
  });
});

it('shows placeholders for a while after the cabinet has opened, and again the next time', () => {
  const skeleton = TestBed.inject(SkeletonService);
  const changes: boolean[] = [];
  skeleton.OnLoading.subscribe((loading) => changes.push(loading));
  skeleton.OnInit.next(true);
  vi.advanceTimersByTime(2499);
  expect(skeleton.Loading).toBe(true);
  vi.advanceTimersByTime(1);
  expect(skeleton.Loading).toBe(false);
  skeleton.OnInit.next(false);
  expect(skeleton.Loading).toBe(true);
  // The opening itself isn't reported, only the end after 2500 ms and the new start.
  expect(changes).toEqual([false, true]);
});
