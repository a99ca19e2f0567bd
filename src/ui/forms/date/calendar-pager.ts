import { Component, computed, input, output } from '@angular/core';
import { DateUtils } from '@/core/utilities';
import { IconComponent } from '@/ui/kit';
import type { DateBounds, Period } from './calendar-month';

/** The head of a calendar: what shows, between the arrows that lead back and forward. */
@Component({
  selector: 'vn-calendar-pager',
  imports: [IconComponent],
  template: `
    <button
      type="button"
      [attr.aria-label]="'Предыдущ' + which()"
      [disabled]="isFirst()"
      (click)="go.emit(-1)"
    >
      <vn-icon name="back" />
    </button>
    <div aria-live="polite"><ng-content /></div>
    <button type="button" [attr.aria-label]="'Следующ' + which()" [disabled]="isLast()" (click)="go.emit(1)">
      <vn-icon name="right" />
    </button>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      justify-content: space-between;
      font: var(--t-strong);
    }
    div {
      display: flex;
      flex: 1;
      justify-content: center;
    }
    button {
      flex: none;
      display: grid;
      place-items: center;
      width: var(--tap);
      height: var(--tap);
      color: var(--accent-ink);
    }
    button:disabled {
      color: var(--line);
    }
  `,
})
export class CalendarPagerComponent {
  /** What the arrows turn. */
  readonly unit = input.required<'месяц' | 'год' | 'годы'>();
  /** The first and the last day that show. */
  readonly shown = input.required<Period>();
  /** Beyond them there is nothing to go to. */
  readonly bounds = input<DateBounds>({});

  readonly go = output<1 | -1>();

  protected readonly which = computed(() => (this.unit() === 'годы' ? 'ие годы' : `ий ${this.unit()}`));
  protected readonly isFirst = computed(() => {
    const { start } = this.bounds();
    return !!start && DateUtils.isSameOrBeforeDay(this.shown().start, start);
  });
  protected readonly isLast = computed(() => {
    const { end } = this.bounds();
    return !!end && DateUtils.isSameOrBeforeDay(end, this.shown().end);
  });
}
