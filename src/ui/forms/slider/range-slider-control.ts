import { toNumber } from '@/core/utilities';
import { ControlModel } from '../models/control-model';
import type { ControlOptions } from '../models/control-model';
import { ControlType } from '../models/control-type';
import type { EventOptions } from '../models/live-control';
import { sliderText, steppedValue, typedValue } from './slider-values';
import type { SliderConfig } from './slider-values';

/** A number between two others, typed or chosen on a slider. */
export class RangeSliderControl extends ControlModel<number, number> {
  readonly Config: SliderConfig & { step: number; initValue: { start: number } };
  /** The value hasn't changed yet. */
  IsPristine = true;

  constructor(
    name: string,
    value: number | string | null | undefined,
    options: ControlOptions | undefined,
    config: SliderConfig,
  ) {
    super(name, ControlType.RangeSlider, null, { ...options, defaultValue: undefined });
    this.Config = {
      ...config,
      step: config.step ?? (100 * Math.round(config.max / 100)) / 500,
      initValue: config.initValue ?? { start: toNumber(value) },
    };
    this.setSilently(toNumber(options?.defaultValue ?? value));
  }

  /** The value as the field shows it. */
  get Text(): string {
    return sliderText(this.CurrentValue, this.Config);
  }

  override resetValue(events?: EventOptions): void {
    this.Control.reset(this.viewFormat(null), events);
  }

  /** What the field takes for a typed text. One that is no number changes nothing. */
  read(text: string): number {
    return typedValue(text, this.Config) ?? this.CurrentValue;
  }

  protected override modelFormat(value: number | null): number {
    return value ?? this.Config.min;
  }

  protected override viewFormat(value: number | string | null | undefined): number {
    return steppedValue(value, this.Config);
  }

  protected override onChangeValue(): void {
    this.IsPristine = false;
  }
}
