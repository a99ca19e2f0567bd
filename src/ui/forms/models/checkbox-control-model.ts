import { Validators } from '@angular/forms';
import type { ValidatorFn } from '@angular/forms';
import { ControlModel } from './control-model';
import type { ControlOptions } from './control-model';
import { ControlType } from './control-type';
import type { EventOptions } from './live-control';

export interface CheckboxOptions extends ControlOptions {
  /** The box has to be ticked. (`required` only marks the field.) */
  requiredTrue?: boolean;
  /** What messages call the field instead of its label. */
  errorTitle?: string;
}

export class CheckboxControlModel extends ControlModel<boolean, boolean, CheckboxOptions> {
  constructor(name: string, value?: boolean | null, options?: CheckboxOptions) {
    super(name, ControlType.Checkbox, value, options);
  }

  get ErrorTitle(): string {
    return this.settings.errorTitle ?? '';
  }

  override setOptions(options?: CheckboxOptions, events?: EventOptions): void {
    super.setOptions(options, events);
    this.lock(!!this.settings.disabled, events);
  }

  /** A box has no read-only state of its own, so it is disabled instead. */
  protected override lock(locked: boolean, events?: EventOptions): void {
    super.lock(locked || this.Readonly, events);
  }

  protected override modelFormat(value: boolean | null): boolean {
    return value ?? false;
  }

  protected override getValidators(options: CheckboxOptions): ValidatorFn[] {
    return [...super.getValidators(options), ...(options.requiredTrue ? [Validators.requiredTrue] : [])];
  }
}
