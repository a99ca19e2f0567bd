import { Component, computed, forwardRef, input, linkedSignal } from '@angular/core';
import { NG_VALUE_ACCESSOR } from '@angular/forms';
import { roundTo, toNumber } from '@/core/utilities';
import { CurrencySignDirective } from '@/ui/kit';
import { partBefore, sliderText, steppedValue } from '../../slider/slider-values';
import type { SliderConfig } from '../../slider/slider-values';
import { ValueAccessor } from '../fields/value-accessor';
import { formatAsMinutes, minutesToNumber } from './minutes';
import { RangeSlideAbleDirective } from './range-slide-able';
import type { NumberRange } from './range-slide-able';

export interface SliderRangeOptions extends SliderConfig {
  /** What the slider shows while it is given nothing. */
  initValue?: { start: number; end?: number };
  /** The value is a `NumberRange`, and the track has two handles. */
  useRange?: boolean;
  /** The numbers can be typed too. */
  useInputs?: boolean;
  /** The two numbers are minutes of the day. */
  useMinutes?: boolean;
}

type End = keyof NumberRange;

/** A slider for one number, or for the two ends of a range. The form receives numbers, within the track and in order. */
@Component({
  selector: 'vn-slider-range',
  imports: [CurrencySignDirective, RangeSlideAbleDirective],
  providers: [
    { provide: NG_VALUE_ACCESSOR, useExisting: forwardRef(() => SliderRangeComponent), multi: true },
  ],
  templateUrl: './slider-range.html',
  styleUrls: ['../../slider/slider-control.css', './slider-range.css'],
  host: { '(focusout)': 'touch()' },
})
export class SliderRangeComponent extends ValueAccessor<number | NumberRange> {
  readonly options = input.required<SliderRangeOptions>();
  /** For a slider without a form. */
  readonly value = input<unknown>();
  /** What its fields and handles are called for those who can't see them. */
  readonly label = input.required<string>();
  readonly placeholder = input('');
  readonly caption = input('');
  readonly currency = input<string>();

  /** A single number is both ends. */
  protected readonly range = computed(() => rangeOf(this.given(), this.options()));
  protected readonly ends = computed(() => {
    const options = this.options();
    const ends = options.useRange ? bothEnds : ([{ key: 'min', position: undefined, name: '' }] as const);
    return ends.map((end) => ({
      ...end,
      label: `${this.label()} ${end.name}`.trim(),
      text: this.textOf(this.range()[end.key]),
    }));
  });
  /** The filled part of the track, in parts of its length. */
  protected readonly ribbon = computed(() => {
    const [options, { min, max }] = [this.options(), this.range()];
    return { from: options.useRange ? partBefore(min, options) : 0, to: partBefore(max, options) };
  });
  protected readonly step = computed(
    () => this.options().step || (this.options().applyDivisional ? 0.01 : 1),
  );

  private readonly given = linkedSignal(this.value);

  /** Only what the form wrote is put on a step: a typed number may lie between two. */
  writeValue(value: unknown): void {
    const options = this.options();
    if (options.useRange && typeof value === 'number') {
      return;
    }
    this.given.set(options.useRange ? value : steppedValue(value as number | null, options));
    // The form learns what the slider made of its value; at first it isn't listening yet.
    queueMicrotask(
      () => JSON.stringify(value) !== JSON.stringify(this.result()) && this.report(this.result()),
    );
  }

  protected type(end: End, field: HTMLInputElement): void {
    const options = this.options();
    this.move(
      end,
      isTime(options)
        ? minutesToNumber(field.value)
        : roundTo(toNumber(field.value), options.applyDivisional ? 2 : 0),
    );
    field.value = this.textOf(this.range()[end]);
  }

  /** An end goes no further than to the other one. */
  protected move(end: End, value: number): void {
    const { min, max } = this.range();
    if (!this.options().useRange) {
      this.given.set(value);
    } else {
      this.given.set(end === 'min' ? { min: Math.min(value, max), max } : { min, max: Math.max(value, min) });
    }
    this.report(this.result());
  }

  private result(): number | NumberRange {
    return this.options().useRange ? this.range() : this.range().min;
  }

  private textOf(value: number): string {
    const options = this.options();
    if (isTime(options)) {
      return formatAsMinutes(value);
    }
    return options.applyDivisional ? sliderText(value, options) : String(Math.round(value));
  }
}

const bothEnds = [
  { key: 'min', position: 'first', name: 'от' },
  { key: 'max', position: 'second', name: 'до' },
] as const;

function isTime({ useRange, useMinutes }: SliderRangeOptions): boolean {
  return !!useRange && !!useMinutes;
}

/** What is no value gives way to `initValue`, and without that to the whole track. */
function rangeOf(value: unknown, options: SliderRangeOptions): NumberRange {
  const { initValue, useRange } = options;
  const read = (end: number | string) =>
    Math.max(options.min, Math.min(options.max, isTime(options) ? minutesToNumber(end) : toNumber(end)));
  if (!useRange) {
    const only = read((value as number | string | null) ?? initValue?.start ?? options.min);
    return { min: only, max: only };
  }
  const { min, max } = (value ?? {}) as Partial<Record<End, number | string | null>>;
  const ends =
    min != null && max != null
      ? [min, max]
      : [initValue?.start ?? options.min, initValue?.end ?? options.max];
  return { min: Math.min(...ends.map(read)), max: Math.max(...ends.map(read)) };
}
