import { TestBed } from '@angular/core/testing';
import { EMPTY, NEVER, Subject, throwError } from 'rxjs';
import { PollingCycle, PollingWorker, SkeletonService, TaskRunner } from '.';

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
    answer.next(1);
    expect(done).toHaveBeenCalledTimes(2);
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
    runner.registerTask(() => NEVER).unregister();
    runner.run().subscribe(done);
    expect(done).toHaveBeenCalledOnce();
  });
});

describe('PollingWorker', () => {
  const ended = vi.fn();
  const poll = vi.fn<PollingCycle<void>>((next) => next());
  beforeEach(() => vi.clearAllMocks());

  it.each([
    [{ times: 3 }, 3],
    [{ interval: 10_000, timeout: 120_000 }, 11],
  ])('with %o runs %d cycles and ends', (options, cycles) => {
    new PollingWorker().setWorker(poll).start(options).subscribe({ complete: ended });
    vi.advanceTimersByTime(9_999);
    expect(poll).not.toHaveBeenCalled();
    vi.advanceTimersByTime(200_000);
    expect(poll).toHaveBeenCalledTimes(cycles);
    expect(ended).toHaveBeenCalledOnce();
  });

  it('starts no further cycle when the work is done', () => {
    const values: number[] = [];
    new PollingWorker<number>()
      .setWorker((next, stop, output) => {
        output.next(1);
        stop();
        next();
      })
      .start({ interval: 100 })
      .subscribe({ next: (value) => values.push(value), complete: ended });
    vi.advanceTimersByTime(1000);
    expect(values).toEqual([1]);
    expect(ended).toHaveBeenCalledOnce();
  });
});

it('shows placeholders for a while after the cabinet has opened, and again the next time', () => {
  const skeleton = TestBed.inject(SkeletonService);
  skeleton.OnInit.next(true);
  vi.advanceTimersByTime(2499);
  expect(skeleton.Loading).toBe(true);
  vi.advanceTimersByTime(1);
  expect(skeleton.Loading).toBe(false);
  skeleton.OnInit.next(false);
  expect(skeleton.Loading).toBe(true);
});
