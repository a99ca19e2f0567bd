import { formatAmount, formatMoney, roundTo, toNumber } from '@/core/utilities';
import { ControlModel } from '../models/control-model';
import type { ControlOptions } from '../models/control-model';
import { ControlType } from '../models/control-type';
import type { EventOptions } from '../models/live-control';

export interface SliderConfig {
  min: number;
  max: number;
  /** A dragged value is a multiple of it; 0 for any value. */
  step?: number;
  /** Taken in place of what is no number; otherwise the model's first value. */
  initValue?: { start: number };
  /** The field groups the digits of thousands. */
  needDelimiter?: boolean;
  /** The field shows kopecks. */
  needFractions?: boolean;
  /** Kopecks can be typed. */
  applyDivisional?: boolean;
}

/** A number between two others, typed or chosen on a slider. */
export class RangeSliderControl extends ControlModel<number, number> {
  readonly Config: SliderConfig & { step: number; initValue: { start: number } };

  constructor(
    name: string,
    value: number | string | null | undefined,
    options: ControlOptions | undefined,
    config: SliderConfig,
  ) {
    super(name, ControlType.RangeSlider, null, options);
    this.Config = {
      ...config,
      step: config.step ?? (100 * Math.round(config.max / 100)) / 500,
      initValue: config.initValue ?? { start: toNumber(value) },
    };
    this.setValue(toNumber(value), false, false);
  }

  /** The value as the field shows it. */
  get Text(): string {
    const { needDelimiter, needFractions } = this.Config;
    const value = this.CurrentValue;
    if (needFractions) return formatAmount(value);
    return needDelimiter ? formatMoney(value, 0) : String(value).replace('.', ',');
  }

  override resetValue(events?: EventOptions): void {
    this.Control.reset(this.viewFormat(null), events);
  }

  /** What the field takes for a typed text. */
  read(text: number | string | null | undefined): number {
    return this.keepWithin(roundTo(toNumber(text), this.Config.applyDivisional ? 2 : 0));
  }

  protected override modelFormat(value: number | null): number {
    return value ?? this.Config.min;
  }

  /** What is set from code or dragged goes to the nearest step. */
  protected override viewFormat(value: number | string | null | undefined): number {
    const { min, step, initValue } = this.Config;
    if (value === undefined || Number.isNaN(value)) return initValue.start || min;
    const number = toNumber(value);
    return this.keepWithin(step ? roundTo(Math.round(number / step) * step, 10) : number);
  }

  private keepWithin(value: number): number {
    const { min, max } = this.Config;
    return Math.max(min, Math.min(max, value)) || min;
  }
}
