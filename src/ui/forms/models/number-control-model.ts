import type { ValidatorFn } from '@angular/forms';
import { limitValidators, numberOnlyValidator } from '../rules/number-rules';
import { ControlModel } from './control-model';
import type { ControlOptions } from './control-model';
import { ControlType } from './control-type';

export interface NumberOptions extends ControlOptions {
  minValue?: number;
  maxValue?: number;
}

/** A number typed as text. */
export class NumberControlModel extends ControlModel<string | number | null, string | number, NumberOptions> {
  constructor(name: string, value?: string | number | null, options?: NumberOptions) {
    super(name, ControlType.Number, value, options);
  }

  get minValue(): number | undefined {
    return this.settings.minValue;
  }

  get maxValue(): number | undefined {
    return this.settings.maxValue;
  }

  protected override getValidators(options: NumberOptions): ValidatorFn[] {
    return [...super.getValidators(options), ...limitValidators(this), numberOnlyValidator];
  }
}
