/*
 * Drives the countdown with a fake clock, on which Date.now() and the interval move together
 * unless a case shifts the system time by itself.
 */
import { CountdownTimer } from './countdown-timer';

describe('CountdownTimer', () => {
  beforeEach(() => void vi.useFakeTimers());
  afterEach(() => void vi.useRealTimers());

  it('counts down from the full time, ends once, and only then lets ask for a new code', () => {
    const timer = new CountdownTimer();
    const heard: string[] = [];
    timer.OnEnd.subscribe((value) => heard.push(`end ${value}`));
    timer.OnReset.subscribe((value) => heard.push(`reset ${value}`));

    timer.setTimeOut(60);
    // setTimeOut runs the first tick at once, which already takes a second off.
    expect(timer.Timer).toBe('59');
    vi.advanceTimersByTime(50_000);
    expect(timer.Timer).toBe('09');
    timer.reset();
    expect(heard).toEqual([]);

    timer.setTimeOut(10);
    vi.advanceTimersByTime(8_000);
    expect(timer.IsLive).toBe(true);
    // The tick at nine seconds reaches 0 and clears the interval, so the rest of the minute adds
    // no second end.
    vi.advanceTimersByTime(60_000);
    expect(timer.IsLive).toBe(false);
    timer.reset();
    expect(heard).toEqual(['end true', 'reset false']);
  });

  it('lets ask for a new code earlier where the bank allows it, and goes on', () => {
    const timer = new CountdownTimer();
    timer.setTimeOut(180, 45);
    vi.advanceTimersByTime(44_000);
    // 180 - 135 = 45 isn't above the pause of 45; a second later 46 is.
    expect(timer.CanReset).toBe(false);
    vi.advanceTimersByTime(1000);
    expect([timer.CanReset, timer.IsLive]).toEqual([true, true]);
  });

  it('goes on counting down after the clock was set back', () => {
    const timer = new CountdownTimer();
    timer.setTimeOut(120);
    vi.setSystemTime(Date.now() - 3_600_000);
    vi.advanceTimersByTime(3000);
    // The first tick reads 3718, more than the 119 left, so the end is moved: 118, 117, 116.
    expect(timer.Timer).toBe('116');
  });

  it('knows how late it is after the phone slept', () => {
    const timer = new CountdownTimer();
    timer.setTimeOut(120);
    vi.setSystemTime(Date.now() + 90_000);
    vi.advanceTimersByTime(1000);
    // 119 less the 90 seconds slept and the one ticked.
    expect(timer.Timer).toBe('28');
  });
});
