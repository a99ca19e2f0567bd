import { Component, computed, effect, input, linkedSignal, output, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { addMonths, compareAsc, isValid, startOfDay } from 'date-fns';
import { DateUtils } from '@/core/utilities';
import { CalendarMonthComponent, monthOf, monthTitle, monthsFrom } from './calendar-month';
import { CalendarPagerComponent } from './calendar-pager';
import { DateFieldDirective, unreadText } from './date-field';
import { readShortDate } from './date-format';
import { DateRange } from './date-range';
import type { DateRangeControlModel } from './date-range-control-model';

type End = 'From' | 'To';

/** The narrowest window in which two months show, in px. */
const wideWindow = 768;
/** The days of two months have no room for larger text, in px. */
const largestText = 20;

/** A period chosen by its first and last day, typed, or taken from those offered. */
@Component({
  selector: 'date-range-picker',
  imports: [CalendarMonthComponent, CalendarPagerComponent, DateFieldDirective, ReactiveFormsModule],
  templateUrl: './date-range-picker.html',
  styleUrl: './date-range-picker.css',
  host: { '(window:resize)': 'measure()' },
})
export class DateRangePickerComponent {
  readonly model = input.required<DateRangeControlModel>();
  /** What is chosen so far; an end may be missing. */
  readonly range = input.required<DateRange>();
  readonly locked = input(false);

  readonly rangeChange = output<DateRange>();
  /** Told in place of `rangeChange` when the first day was typed: the last may be typed next. */
  readonly startTyped = output<DateRange>();

  protected readonly ends = [
    { key: 'From', caption: 'с', control: new FormControl<Date | null>(null) },
    { key: 'To', caption: 'по', control: new FormControl<Date | null>(null) },
  ] as const;
  /** Any day of the month that shows, or of the first of two. */
  protected readonly month = linkedSignal(() => untracked(this.range).From ?? new Date());
  protected readonly isWide = signal(hasRoomForTwo());
  protected readonly titles = computed(() => this.months().map(monthTitle));
  protected readonly days = computed(() => {
    const [first, last = first] = this.months().map(monthOf);
    return { start: first.start, end: last.end };
  });
  protected readonly withDays = computed(() => !this.locked() && this.model().Options.allowInput !== false);
  protected readonly isDisabled = computed(() => {
    const [model, range, withDays] = [this.model(), this.range(), this.withDays()];
    return (day: Date) => !withDays || !model.accepts(withDay(range, day));
  });
  protected readonly presets = computed(() =>
    this.model().Presets.map(({ name, value, isDisabled }) => {
      const whole = new DateRange({ from: value.start, to: value.end });
      const range = this.model().within(whole);
      return {
        name,
        range,
        isChosen: DateRange.compareDatesRenge(whole, this.range()),
        isDisabled: this.locked() || !!isDisabled || !this.model().accepts(range),
      };
    }),
  );
  protected readonly isOwn = computed(() => !this.presets().some(({ isChosen }) => isChosen));

  private readonly months = computed(() => monthsFrom(this.month(), this.isWide()));

  constructor() {
    for (const { key, control } of this.ends) {
      control.valueChanges.pipe(takeUntilDestroyed()).subscribe(() => this.take(key, this.typed(key)));
    }
    effect(() => this.writeEnds(this.range()));
    effect(() => {
      const withDays = this.withDays();
      for (const { control } of this.ends) {
        control[withDays ? 'enable' : 'disable']({ emitEvent: false });
      }
    });
  }

  protected measure(): void {
    this.isWide.set(hasRoomForTwo());
  }

  protected tap(day: Date): void {
    this.rangeChange.emit(withDay(this.range(), day));
  }

  protected choose(range: DateRange): void {
    this.month.set(range.To!);
    this.rangeChange.emit(range);
  }

  protected turn(step: number): void {
    this.month.update((month) => addMonths(month, step));
  }

  /**
   * A day may be shortened. One beyond those allowed becomes the nearest of them, and a text that is no day gives way to
   * what was there.
   */
  protected leave(key: End): void {
    const { control } = this.ends.find((end) => end.key === key)!;
    const text = unreadText(control.value);
    if (text) {
      control.setValue(readShortDate(text), { emitEvent: false });
    }
    const typed = this.typed(key);
    const taken = this.take(key, typed && this.model().within(typed));
    this.writeEnds(taken ?? this.range());
  }

  /** The period with an end as it was typed; the other end goes when the two cross. */
  private typed(key: End): DateRange | undefined {
    const { From: from, To: to } = this.range();
    const [first, last] = this.ends.map(({ control }) => control.value);
    const day = key === 'From' ? first : last;
    if (!day || !isValid(day)) {
      return undefined;
    }
    return key === 'From'
      ? new DateRange({ from: day, to: DateUtils.isSameOrBeforeDay(day, to) ? to : undefined })
      : new DateRange({ from: DateUtils.isSameOrBeforeDay(from, day) ? from : undefined, to: day });
  }

  /** Tells of a typed period if it is new and allowed, and gives it back then. */
  private take(key: End, range?: DateRange): DateRange | undefined {
    if (!range || !this.model().accepts(range) || DateRange.compareDatesRenge(range, this.range())) {
      return undefined;
    }
    (key === 'From' ? this.startTyped : this.rangeChange).emit(range);
    return range;
  }

  private writeEnds(range: DateRange): void {
    for (const { key, control } of this.ends) {
      control.setValue(range[key] ?? null, { emitEvent: false });
    }
  }
}

function hasRoomForTwo(): boolean {
  const textSize = parseFloat(getComputedStyle(document.documentElement).fontSize);
  return innerWidth >= wideWindow && textSize <= largestText;
}

/** The period after a tap on a day: the first tap begins one, the second completes it, the third begins anew. */
function withDay({ From, To }: DateRange, day: Date): DateRange {
  const other = From && To ? undefined : (From ?? To);
  if (!other) {
    return new DateRange({ from: day });
  }
  const [from, to] = [startOfDay(other), day].sort(compareAsc);
  return new DateRange({ from, to });
}
