import type { ValidatorFn } from '@angular/forms';
import { Mask } from './mask';
import { ControlModel } from './control-model';
import type { ControlOptions } from './control-model';
import { ControlType } from './control-type';
import type { MaskOptions } from './mask-options';
import { isHeldBack, textLimitValidators } from './text-limits';
import type { TextLimits } from './text-limits';

/** The usual kinds of an input. */
export enum ControlInputType {
  text = 'text',
  tel = 'tel',
  number = 'number',
  password = 'password',
}

export interface TextOptions extends ControlOptions, TextLimits {
  /** A `ControlInputType`, "card" or "cvc". */
  inputType?: string;
  /** The keyboard that the phone brings up: "numeric", "decimal". */
  inputMode?: string;
  /** What the phone may fill in: "username", "current-password", "one-time-code". */
  autocomplete?: string;
  /** Without the focus, stars stand for all but the first two and the last two characters. */
  blurTextMask?: { enabled?: boolean };
  /** A password field without the eye that shows its text. */
  hideTogglePasswordVisibleIcon?: boolean;
}

/** A line of free text: names, numbers, codes, passwords. */
export class TextControlModel extends ControlModel<string | null, string, TextOptions> {
  constructor(name: string, value?: string | number | null, options?: TextOptions) {
    super(name, ControlType.Text, value?.toString(), options);
  }

  get InputType(): string {
    return this.settings.inputType ?? ControlInputType.text;
  }

  get InputMode(): string | undefined {
    return this.settings.inputMode;
  }

  get Autocomplete(): string | undefined {
    return this.settings.autocomplete;
  }

  get VnMask(): MaskOptions | undefined {
    return this.settings.vnMask;
  }

  get BlurTextMask(): boolean {
    return !!this.settings.blurTextMask?.enabled;
  }

  get MaxLength(): number | undefined {
    return this.settings.maxLength;
  }

  get Regexp(): string | RegExp | undefined {
    return this.settings.regexp;
  }

  get HideTogglePasswordVisibleIcon(): boolean {
    return !!this.settings.hideTogglePasswordVisibleIcon;
  }

  protected override modelFormat(text: string | null): string | null {
    return isHeldBack(text, this.VnMask) ? '' : text;
  }

  /** Forms hand over what they have from the server, numbers too. */
  protected override viewFormat(value?: string | number | null): string | null {
    if (value == null) {
      return null;
    }
    return Mask.of(this.VnMask)?.normalize(String(value)) ?? String(value);
  }

  protected override getValidators(options: TextOptions): ValidatorFn[] {
    return [...super.getValidators(options), ...textLimitValidators(options)];
  }
}
