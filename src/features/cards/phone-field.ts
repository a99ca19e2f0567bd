import { AppValidators, PhoneControlModel } from '@/ui/forms';

/** A required phone of 11 digits that begins with 7, whatever mask the settings give other phones. */
export function phoneField(name: string, label: string): PhoneControlModel {
  return new PhoneControlModel(name, '', {
    label,
    required: true,
    vnMask: { mask: '+7 (999) 999-99-99', unMask: true },
    customValidators: [AppValidators.validatePhone(true)],
  });
}
