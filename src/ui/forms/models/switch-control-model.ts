import type { ValidatorFn } from '@angular/forms';
import { ControlModel } from './control-model';
import type { ControlOptions } from './control-model';
import { ControlType } from './control-type';

export enum SwitchKind {
  /** One label. */
  Once = 1,
  /** A label on either side. */
  Double = 2,
  Reverse = 3,
}

export interface SwitchOptions extends ControlOptions {
  type?: SwitchKind;
  /** The label before the switch, of a switch with two. */
  additionalLabel?: string;
}

/** An on/off switch. Both positions are answers, so it has no rules. */
export class SwitchControlModel extends ControlModel<boolean | null, boolean, SwitchOptions> {
  constructor(name: string, value?: boolean | null, options?: SwitchOptions) {
    super(name, ControlType.Toggle, value, options);
  }

  get Kind(): SwitchKind {
    return this.settings.type ?? SwitchKind.Once;
  }

  get AdditionalLabel(): string {
    return this.settings.additionalLabel ?? '';
  }

  protected override getValidators(): ValidatorFn[] {
    return [];
  }
}
