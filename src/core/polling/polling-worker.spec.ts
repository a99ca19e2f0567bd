/*
 * Runs polls on a fake clock and compares when results and the end arrive. The table sends its
 * cases through `poll`, which notes events as texts such as "value 10"; the last test leaves a run
 * midway instead.
 */
import { PollingOptions, PollingWork, PollingWorker } from '.';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

/** Polls for ten minutes and tells at which second each value and the end came. */
async function poll(options: PollingOptions, work?: PollingWork<void>): Promise<string[]> {
  const seen: string[] = [];
  const start = Date.now();
  const note = (what: string) => () => seen.push(`${what} ${(Date.now() - start) / 1000}`);
  new PollingWorker()
    .setWorker(work)
    .start(options)
    .subscribe({ next: note('value'), complete: note('end'), error: note('failure') });
  // The stream completes in a microtask. The async advance lets those run between timers; a plain
  // one would note the end at 600.
  await vi.advanceTimersByTimeAsync(600_000);
  return seen;
}

// The slow cycle begins at 1 s and works until 6 s. Only then does the next wait start, so the
// second runs from 7 s to 12 s.
it.each<[string, PollingOptions, PollingWork<void> | undefined, string[]]>([
  ['ends with the last cycle', { times: 2 }, undefined, ['value 10', 'value 20', 'end 20']],
  ['begins no cycle after its time', { timeout: 20_000 }, undefined, ['value 10', 'end 20']],
  [
    'waits for a slow cycle',
    { interval: 1000, times: 2 },
    (next, _, output) => void setTimeout(() => (output.next(), next()), 5000),
    ['value 6', 'value 12', 'end 12'],
  ],
  ['ends when the work stops it', {}, (_, stop, output) => (stop(), output.next()), ['value 10', 'end 10']],
  ['passes a failure on', {}, (next, _, output) => (output.error('refused'), next()), ['failure 10']],
])('%s', async (_, options, work, expected) => {
  expect(await poll(options, work)).toEqual(expected);
  expect(vi.getTimerCount()).toBe(0);
});

it('works no more once nobody listens', async () => {
  const work = vi.fn((next: () => void) => next());
  const listening = new PollingWorker().setWorker(work).start().subscribe();
  await vi.advanceTimersByTimeAsync(15_000);
  // The wait for the cycle at 20 s is already running here, and leaving must clear it.
  listening.unsubscribe();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(work).toHaveBeenCalledOnce();
});
