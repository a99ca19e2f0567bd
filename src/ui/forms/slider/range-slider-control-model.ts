import { distinctValues } from '@/core/utilities';
import { ControlModel } from '../models/control-model';
import type { ControlOptions } from '../models/control-model';
import { ControlType } from '../models/control-type';

export interface SteppedOptions {
  /** The values that can be chosen, in any order. */
  RangeList?: readonly number[];
}

/** One of a few numbers, such as the terms of a deposit, on a slider whose stops are evenly spaced. */
export class RangeSliderControlModel extends ControlModel<number, number, ControlOptions & SteppedOptions> {
  constructor(name: string, value?: number | null, options?: ControlOptions, stepped?: SteppedOptions) {
    super(name, ControlType.RangeSlider, value, { ...options, RangeList: stopsOf(stepped) });
  }

  /** The values that can be chosen, smallest first. */
  get RangeList(): readonly number[] {
    return this.settings.RangeList ?? [];
  }

  /** There is nothing to choose between, so no slider shows. */
  get NotData(): boolean {
    return this.RangeList.length < 2;
  }

  /** Replaces the stops. A value that is no longer among them gives way to the first. */
  createConfigFromSteppedOptions(stepped: SteppedOptions): void {
    const value = this.CurrentValue;
    this.change({ RangeList: stopsOf(stepped) });
    const isKept = this.RangeList.includes(value);
    this.setValue(isKept ? value : this.RangeList[0], !isKept, false);
  }

  protected override modelFormat(value: number | null): number {
    return value ?? this.RangeList[0] ?? 0;
  }

  /** A value between two stops goes to the nearer. */
  protected override viewFormat(value?: number | null): number | null {
    if (value == null) {
      return null;
    }
    return [...this.RangeList].sort((a, b) => Math.abs(a - value) - Math.abs(b - value))[0] ?? value;
  }

  protected override getValidators() {
    return [];
  }
}

function stopsOf(stepped?: SteppedOptions): number[] {
  return distinctValues([...(stepped?.RangeList ?? [])]).sort((a, b) => a - b);
}
