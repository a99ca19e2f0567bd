import { AppValidators, Mask, TextControlModel } from '@/ui/forms';
import type { TextOptions } from '@/ui/forms';

/** What a request does with the SMS informing of an account or a card. */
export enum SmsInformOperation {
  ADD = 'ADD',
  EDIT = 'EDIT',
  DEL = 'DEL',
}

/** How many phones the bank informs about one account or card. */
export const maxInformPhones = 3;

const phoneMask = { mask: '+7 (999) 999-99-99', unMask: true };

/** A phone as requests name it: 11 digits. The bank keeps some without their 7, or with blanks and brackets. */
export function normalizePhone(phone?: string | number | null): string {
  const digits = `${phone ?? ''}`.replace(/\D/g, '');
  return digits.length === 10 ? `7${digits}` : digits.replace(/^8(?=\d{10}$)/, '7');
}

/** A phone as its field shows it: "+7 (916) 123-45-67". */
export function writePhone(phone: string): string {
  return Mask.of(phoneMask)!.write(phone);
}

/** The field of a phone that is informed. One that shows a stored phone starts read-only. */
export function createInformPhoneControl(
  name: string,
  stored?: string | number | null,
  options?: TextOptions,
): TextControlModel {
  return new TextControlModel(name, normalizePhone(stored), {
    required: true,
    readonly: !!stored,
    label: 'Номер телефона',
    inputType: 'tel',
    placeholder: '+7 (ХХХ) XXX-ХХ-ХХ',
    vnMask: phoneMask,
    customValidators: [AppValidators.validatePhone(true)],
    ...options,
  });
}
