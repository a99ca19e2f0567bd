import { Component, DestroyRef, computed, effect, inject, input, untracked } from '@angular/core';
import { CountdownTimer } from '@/ui/kit';

/** Counts the time down as "2 : 5". */
@Component({
  selector: 'vn-seconds-countdown',
  template: `{{ NowMinutes() }} : {{ NowSeconds() }}`,
  host: { role: 'timer' },
})
export class SecondsCountdownComponent {
  /** The whole time. When it changes, what has passed of it stays passed. */
  readonly Seconds = input.required<number>();

  private readonly timer = new CountdownTimer();
  private readonly secondsLeft = computed(() => Number(this.timer.Timer));
  readonly NowMinutes = computed(() => Math.floor(this.secondsLeft() / 60));
  readonly NowSeconds = computed(() => this.secondsLeft() % 60);

  constructor() {
    let wholeTime = 0;
    effect(() => {
      const added = this.Seconds() - wholeTime;
      wholeTime += added;
      // The timer takes its first second off at once.
      untracked(() => this.timer.setTimeOut(this.secondsLeft() + added + 1));
    });
    inject(DestroyRef).onDestroy(() => this.timer.dropTimer());
  }
}
