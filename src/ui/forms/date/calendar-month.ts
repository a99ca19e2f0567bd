import {
  Component,
  ElementRef,
  Injector,
  afterNextRender,
  booleanAttribute,
  computed,
  inject,
  input,
  linkedSignal,
  model,
  output,
  untracked,
} from '@angular/core';
import {
  addDays,
  addMonths,
  endOfMonth,
  endOfWeek,
  isSameDay,
  isSameMonth,
  startOfMonth,
  startOfWeek,
} from 'date-fns';
import type { Day } from 'date-fns';
import { DateUtils } from '@/core/utilities';

/** The first and the last day that can be chosen; either may be open. */
export interface DateBounds {
  readonly start?: Date | null;
  readonly end?: Date | null;
}

/** The first and the last day of what shows. */
export interface Period {
  readonly start: Date;
  readonly end: Date;
}

/** Sunday first, as `getDay` counts. */
export const weekdayCodes = ['su', 'mo', 'tu', 'we', 'th', 'fr', 'sa'] as const;

export interface WeekOptions {
  /** The first column; Monday by default. */
  firstDayOfWeek?: (typeof weekdayCodes)[number];
  /** False: these days look like any other. */
  satHighlight?: boolean;
  sunHighlight?: boolean;
}

const weekdays = [
  ['Вс', 'воскресенье'],
  ['Пн', 'понедельник'],
  ['Вт', 'вторник'],
  ['Ср', 'среда'],
  ['Чт', 'четверг'],
  ['Пт', 'пятница'],
  ['Сб', 'суббота'],
];

/** Where the keys lead from a day. */
const steps: Readonly<Record<string, (day: Date, week: { weekStartsOn: Day }) => Date>> = {
  ArrowLeft: (day) => addDays(day, -1),
  ArrowRight: (day) => addDays(day, 1),
  ArrowUp: (day) => addDays(day, -7),
  ArrowDown: (day) => addDays(day, 7),
  Home: (day, week) => startOfWeek(day, week),
  End: (day, week) => endOfWeek(day, week),
  PageUp: (day) => addMonths(day, -1),
  PageDown: (day) => addMonths(day, 1),
};

/** The days of a month, or of two, in weeks. A tap chooses one, and so do the arrow keys with Enter. */
@Component({
  selector: 'calendar-month',
  templateUrl: './calendar-month.html',
  styleUrl: './calendar-month.css',
  host: { '[class.two]': 'withNext()', '(keydown)': 'move($event)' },
})
export class CalendarMonthComponent {
  /** Any day of the month. */
  readonly month = model.required<Date>();
  /** The following month stands beside it. */
  readonly withNext = input(false);
  /** The first and the last chosen day. */
  readonly from = input<Date | null>();
  readonly to = input<Date | null>();
  readonly isDisabled = input<(day: Date) => boolean>(() => false);
  readonly markToday = input(false, { transform: booleanAttribute });
  /** The days of the months before and after fill the first and the last weeks. */
  readonly withNeighbours = input(false, { transform: booleanAttribute });

  readonly options = input<WeekOptions>({});
  readonly selectDay = output<Date>();

  protected readonly months = computed(() =>
    this.shown().map((month) => {
      const first = startOfWeek(startOfMonth(month), this.week());
      const weeks = [0, 1, 2, 3, 4, 5].map((row) =>
        [0, 1, 2, 3, 4, 5, 6].map((day) => this.cell(addDays(first, row * 7 + day), month)),
      );
      return { title: monthTitle(month), weeks };
    }),
  );
  protected readonly weekdays = computed(() =>
    this.months()[0].weeks[0].map(({ day }) => weekdays[day.getDay()]),
  );
  /** The day that the Tab key leads to. */
  protected readonly reachable = linkedSignal(() => {
    const [month] = this.shown();
    const known = [untracked(this.from), new Date()].find((day) => day && this.isShown(day));
    return known ?? startOfMonth(month);
  });

  private readonly shown = computed(() => monthsFrom(this.month(), this.withNext()));
  private readonly week = computed(() => ({
    weekStartsOn: weekdayCodes.indexOf(this.options().firstDayOfWeek ?? 'mo') as Day,
  }));
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);

  protected choose(day: Date): void {
    this.reachable.set(day);
    if (!this.isDisabled()(day)) {
      this.selectDay.emit(day);
    }
  }

  protected move(event: KeyboardEvent): void {
    const day = steps[event.key]?.(this.reachable(), this.week());
    if (!day) {
      return;
    }
    event.preventDefault();
    if (!this.isShown(day)) {
      const isLater = day > this.month();
      this.month.set(isLater && this.withNext() ? addMonths(day, -1) : day);
    }
    this.reachable.set(day);
    const focus = () => this.host.querySelector<HTMLElement>('button[tabindex="0"]')?.focus();
    afterNextRender({ read: focus }, { injector: this.injector });
  }

  private isShown(day: Date): boolean {
    return this.shown().some((month) => isSameMonth(day, month));
  }

  private cell(day: Date, month: Date) {
    const [from, to] = [this.from(), this.to()];
    const isFrom = !!from && isSameDay(day, from);
    const isTo = !!to && isSameDay(day, to);
    const { satHighlight = true, sunHighlight = true } = this.options();
    const isNeighbour = !isSameMonth(day, month);
    return {
      day,
      title: `${DateUtils.toDayMonth(day)} ${day.getFullYear()}`,
      isEmpty: isNeighbour && !this.withNeighbours(),
      isNeighbour,
      isFrom,
      isTo,
      isWithin:
        !!from && !!to && DateUtils.isSameOrBeforeDay(from, day) && DateUtils.isSameOrBeforeDay(day, to),
      isDisabled: this.isDisabled()(day),
      isToday: this.markToday() && isSameDay(day, new Date()),
      isWeekend: day.getDay() === 6 ? satHighlight : day.getDay() === 0 && sunHighlight,
      isReachable: isSameDay(day, this.reachable()),
    };
  }
}

export function monthOf(day: Date): Period {
  return { start: startOfMonth(day), end: endOfMonth(day) };
}

/** The month of a day, and the following one if it shows, too. */
export function monthsFrom(day: Date, withNext: boolean): Date[] {
  return withNext ? [day, addMonths(day, 1)] : [day];
}

/** "Декабрь 2024". */
export function monthTitle(month: Date): string {
  const name = DateUtils.monthNames[month.getMonth()];
  return `${name[0].toUpperCase()}${name.slice(1)} ${month.getFullYear()}`;
}
