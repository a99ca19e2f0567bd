import type { ValidatorFn } from '@angular/forms';
import { SettingsRegistry } from '@/core/settings';
import { validatePhone } from '../rules/contact-rules';
import type { MaskOptions } from './mask-options';
import { ControlInputType, TextControlModel } from './text-control-model';
import type { TextOptions } from './text-control-model';

let known = { mask: '', unMask: true };

/** The mask of the settings: one object as long as they stay, since templates bind it. */
function phoneMask(): typeof known {
  const mask = SettingsRegistry.Instance.PhoneMask || '+7 (999) 999-99-99';
  if (mask !== known.mask) {
    known = { mask, unMask: true };
  }
  return known;
}

/** A Russian phone number; the form reads its 11 digits. */
export class PhoneControlModel extends TextControlModel {
  override get InputType(): string {
    return ControlInputType.tel;
  }

  override get VnMask(): MaskOptions {
    return super.VnMask ?? phoneMask();
  }

  override get Placeholder(): string {
    return super.Placeholder || phoneMask().mask.replaceAll('9', 'X');
  }

  protected override getValidators(options: TextOptions): ValidatorFn[] {
    return super.getValidators({ customValidators: [validatePhone()], ...options });
  }
}
