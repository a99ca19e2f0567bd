import { toNumber } from '@/core/utilities';
import { ControlModel } from '../models/control-model';
import type { ControlOptions } from '../models/control-model';
import { ControlType } from '../models/control-type';

export interface SliderConfig {
  min: number;
  max: number;
  /** A dragged value is a multiple of it; 0 for any value. */
  step?: number;
  /** Taken instead of what is no number; otherwise the model's first value. */
  initValue?: { start: number };
  /** The field groups the digits of thousands. */
  needDelimiter?: boolean;
  /** The field shows kopecks. */
  needFractions?: boolean;
  /** Kopecks can be typed. */
  applyDivisional?: boolean;
}

/** A number between two others, chosen by a slider. */
export class RangeSliderControl extends ControlModel<number | null, number> {
  readonly Config: Required<SliderConfig>;

  constructor(
    name: string,
    value: number | string | null | undefined,
    options: ControlOptions | undefined,
    config: SliderConfig,
  ) {
    super(name, ControlType.RangeSlider, value as number | null | undefined, options);
    this.Config = {
      step: (100 * Math.round(config.max / 100)) / 500,
      initValue: { start: this.CurrentValue ?? 0 },
      needDelimiter: false,
      needFractions: false,
      applyDivisional: false,
      ...config,
    };
  }

  protected override viewFormat(value: number | string | null | undefined): number | null {
    return value == null || value === '' ? null : toNumber(value);
  }
}
