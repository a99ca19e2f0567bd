import {
  Component,
  ElementRef,
  computed,
  effect,
  inject,
  input,
  linkedSignal,
  output,
  signal,
} from '@angular/core';
import {
  addMonths,
  addYears,
  clamp,
  eachMonthOfInterval,
  eachYearOfInterval,
  endOfYear,
  isSameMonth,
  isSameYear,
  setYear,
  startOfMonth,
  startOfYear,
} from 'date-fns';
import { DateUtils } from '@/core/utilities';
import { IconComponent } from '@/ui/kit';
import { CalendarMonthComponent, monthOf, monthTitle, weekdayCodes } from './calendar-month';
import type { Period } from './calendar-month';
import { CalendarPagerComponent } from './calendar-pager';
import type { DateControlModel } from './date-control-model';

/** The month that a calendar shows (1 to 12), with its first and last day. */
export interface CalendarView {
  year: number;
  month: number;
  first: { number: number; weekday: string };
  last: { number: number; weekday: string };
}

/** A calendar to choose one day from. Far days are found by their year and month. */
@Component({
  selector: 'date-picker',
  imports: [CalendarMonthComponent, CalendarPagerComponent, IconComponent],
  templateUrl: './date-picker.html',
  styleUrl: './date-picker.css',
  host: { tabindex: '-1' },
})
export class DatePickerComponent {
  readonly model = input.required<DateControlModel>();

  readonly selectDay = output<Date>();
  readonly calendarViewChanged = output<CalendarView>();

  protected readonly view = signal<'days' | 'months' | 'years'>('days');
  protected readonly options = computed(() => this.model().ControlOptions);
  protected readonly bounds = computed(() => this.model().Bounds);
  /** Any day of the month that shows. */
  protected readonly month = linkedSignal(() =>
    clamp(this.model().CurrentValue ?? new Date(), this.bounds()),
  );
  protected readonly title = computed(() => monthTitle(this.month()));
  protected readonly days = computed(() => monthOf(this.month()), {
    equal: (a, b) => isSameMonth(a.start, b.start),
  });
  protected readonly year = computed(() => yearOf(this.month()));
  /** A page of sixteen years. */
  protected readonly years = linkedSignal(() => yearsFrom(this.month()));
  protected readonly isDisabled = computed(() => {
    const model = this.model();
    return (day: Date) => model.isDisabledDay(day);
  });
  protected readonly months = computed(() =>
    eachMonthOfInterval(this.year()).map((date) => ({
      date,
      caption: DateUtils.monthNames[date.getMonth()].slice(0, 3),
      name: monthTitle(date),
      isChosen: isSameMonth(date, this.month()),
      isDisabled: this.isClosed(monthOf(date)),
    })),
  );
  protected readonly yearsOfPage = computed(() =>
    eachYearOfInterval(this.years()).map((date) => ({
      date: setYear(startOfMonth(this.month()), date.getFullYear()),
      caption: String(date.getFullYear()),
      name: String(date.getFullYear()),
      isChosen: isSameYear(date, this.month()),
      isDisabled: this.isClosed(yearOf(date)),
    })),
  );

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    effect(() => {
      const { start, end } = this.days();
      const [first, last] = [start, end].map((day) => ({
        number: day.getDate(),
        weekday: weekdayCodes[day.getDay()],
      }));
      this.calendarViewChanged.emit({ year: start.getFullYear(), month: start.getMonth() + 1, first, last });
    });
  }

  protected show(view: 'days' | 'months' | 'years'): void {
    this.view.set(view);
    // The button that was tapped goes away.
    this.host.focus();
  }

  protected goToMonth(date: Date): void {
    this.month.set(clamp(date, this.bounds()));
    this.show('days');
  }

  protected turnMonths(step: number): void {
    this.month.update((month) => addMonths(month, step));
  }

  protected turnYears(step: number): void {
    this.years.update(({ start }) => yearsFrom(addYears(start, 16 * step)));
  }

  private isClosed({ start, end }: Period): boolean {
    const bounds = this.bounds();
    return end < bounds.start || start > bounds.end;
  }
}

function yearOf(date: Date): Period {
  return { start: startOfYear(date), end: endOfYear(date) };
}

function yearsFrom(date: Date): Period {
  return { start: startOfYear(date), end: endOfYear(addYears(date, 15)) };
}
