/*
 * Draws a countdown that its owner starts: the component reads the model's getters and passes a
 * click on to reset(). The getters read signals, so a tick redraws the counter and the button
 * without any event. No code is sent from here; whoever owns the model hears the request through
 * OnReset.
 */
import { Component, booleanAttribute, input } from '@angular/core';
import { SecondsToTimePipe } from '../texts/date-pipes';
import { CountdownTimer } from './countdown-timer';

/** How long the code that was sent stays valid, and the way to a new one. */
@Component({
  selector: 'vn-timer',
  imports: [SecondsToTimePipe],
  template: `
    <div class="timer">
      @if (!hideReset()) {
        <button
          type="button"
          class="timer__repeat-link"
          [class.is-disabled]="!model().CanReset"
          [disabled]="!model().CanReset"
          (click)="model().reset()"
        >
          Выслать пароль повторно
        </button>
      }
      @if (model().IsLive) {
        <span class="timer__counter" role="timer">{{ model().Timer | secondsToTime }}</span>
      }
    </div>
  `,
  styles: `
    .timer {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: var(--s4);
      min-height: var(--tap);
      font: var(--t-small);
      user-select: none;
    }
    .timer__repeat-link {
      min-height: var(--tap);
      color: var(--accent-ink);
      font-weight: 600;
    }
    .timer__repeat-link.is-disabled {
      color: var(--ink-2);
      font-weight: 400;
    }
  `,
})
export class TimerComponent {
  /**
   * Without a model from outside, each component gets its own timer that hasn't been started: no
   * counter shows and the button is enabled.
   */
  readonly model = input(new CountdownTimer());
  /**
   * Takes away just the button; the counter stays.
   */
  readonly hideReset = input(false, { transform: booleanAttribute });
}
