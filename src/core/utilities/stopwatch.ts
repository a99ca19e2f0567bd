/**
 * Measures time by two clocks, since a phone runs no timers while the app is away. The time of day can be set by
 * whoever holds the phone; the running time can't, but may stand still in its sleep.
 */
export class Stopwatch {
  private readonly timeOfDay = Date.now();
  private readonly runningTime = performance.now();

  /** Milliseconds since it was made, by the clock that has counted more. */
  get elapsed(): number {
    return Math.max(Date.now() - this.timeOfDay, performance.now() - this.runningTime);
  }

  /** Somebody has set the time of day to before its start. */
  get wasSetBack(): boolean {
    return Date.now() < this.timeOfDay;
  }
}
