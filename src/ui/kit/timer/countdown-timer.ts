import { signal } from '@angular/core';
import { Subject } from 'rxjs';

/** How long a code that was sent stays valid. */
export class CountdownTimer {
  /** True each time the countdown ends or is dropped. */
  readonly OnEnd = new Subject<boolean>();
  /** False when the user asks for a new code. */
  readonly OnReset = new Subject<boolean>();

  private readonly live = signal(false);
  private readonly secondsLeft = signal(0);
  private timeOut = 0;
  private pause = 0;
  private endsAt = 0;
  private ticker?: ReturnType<typeof setInterval>;

  get IsLive(): boolean {
    return this.live();
  }

  /** The seconds left, two digits at least. */
  get Timer(): string {
    return String(this.secondsLeft()).padStart(2, '0');
  }

  /** The last code has ended, or the bank allows another one while it is valid. */
  get CanReset(): boolean {
    return !this.live() || this.timeOut - this.secondsLeft() > this.pause;
  }

  /** How long a code is valid, and after how many seconds the user may ask for another one. */
  setTimeOut(seconds: number, pause = seconds): void {
    this.timeOut = seconds;
    this.pause = pause;
    this.resetTimer();
  }

  /** Starts over from the full time. */
  resetTimer(): void {
    clearInterval(this.ticker);
    this.live.set(true);
    this.endsAt = Infinity;
    this.ticker = setInterval(() => this.tick(), 1000);
    this.secondsLeft.set(this.timeOut);
    this.tick();
  }

  dropTimer(): void {
    clearInterval(this.ticker);
    this.live.set(false);
    this.secondsLeft.set(0);
    this.OnEnd.next(true);
  }

  /** The user asks for a new code; too early, nothing happens. */
  reset(): void {
    if (this.CanReset) {
      this.OnReset.next(false);
    }
  }

  /** Reads the clock, since a phone that sleeps skips ticks. A clock that was set back gives no time back. */
  private tick(): void {
    const readClock = () => Math.round((this.endsAt - Date.now()) / 1000);
    if (readClock() > this.secondsLeft()) {
      this.endsAt = Date.now() + (this.secondsLeft() - 1) * 1000;
    }
    this.secondsLeft.set(readClock());
    if (this.secondsLeft() <= 0) {
      this.dropTimer();
    }
  }
}
