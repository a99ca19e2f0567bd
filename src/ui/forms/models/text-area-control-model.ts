/*
 * Models a multi-line text field, adding row counts and text limits to the common control. The
 * limits come from the shared text rules, and subclasses can widen the options through the type
 * parameter.
 */
import type { ValidatorFn } from '@angular/forms';
import { ControlModel } from './control-model';
import type { ControlOptions } from './control-model';
import { ControlType } from './control-type';
import { textLimitValidators } from './text-limits';
import type { TextLimits } from './text-limits';

export interface TextAreaOptions extends ControlOptions, TextLimits {
  /** Rows of the empty field. */
  minRows?: number;
  /** Rows up to which the field grows. */
  maxRows?: number;
}

/** Free text of several lines. */
export class TextAreaControlModel<Options extends TextAreaOptions = TextAreaOptions> extends ControlModel<
  string | null,
  string,
  Options
> {
  constructor(name: string, value?: string | null, options?: Options) {
    super(name, ControlType.TextArea, value, options);
  }

  /**
   * A minimum of 0 also becomes 1, as does a missing one.
   */
  get MinRows(): number {
    return this.settings.minRows || 1;
  }

  get MaxRows(): number {
    return this.settings.maxRows || 10;
  }

  get MaxLength(): number | undefined {
    return this.settings.maxLength;
  }

  /**
   * Extends the base rules instead of replacing them. A length limit that is missing or 0 adds no
   * rule.
   */
  protected override getValidators(options: Options): ValidatorFn[] {
    return [...super.getValidators(options), ...textLimitValidators(options)];
  }
}
