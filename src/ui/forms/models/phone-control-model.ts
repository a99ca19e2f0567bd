import type { ValidatorFn } from '@angular/forms';
import { validatePhone } from '../rules/contact-rules';
import type { MaskOptions } from './mask-options';
import { ControlInputType, TextControlModel } from './text-control-model';
import type { TextOptions } from './text-control-model';

const phoneMask: MaskOptions = { mask: '+7 (999) 999-99-99', unMask: true };

/** A Russian phone number; the form reads its 11 digits. */
export class PhoneControlModel extends TextControlModel {
  override get InputType(): string {
    return ControlInputType.tel;
  }

  override get VnMask(): MaskOptions {
    return super.VnMask ?? phoneMask;
  }

  override get Placeholder(): string {
    return super.Placeholder || '+7 (XXX) XXX-XX-XX';
  }

  protected override getValidators(options: TextOptions): ValidatorFn[] {
    return super.getValidators({ customValidators: [validatePhone()], ...options });
  }
}
