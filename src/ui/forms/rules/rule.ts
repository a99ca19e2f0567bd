import type { AbstractControl, ValidationErrors, ValidatorFn } from '@angular/forms';
import type { Subscription } from 'rxjs';

/** A rule that lets an empty field pass and otherwise asks `allows`. */
export function rule<Value>(allows: (value: Value) => boolean, errors: ValidationErrors): ValidatorFn {
  return ({ value }: AbstractControl) => (isBlank(value) || allows(value as Value) ? null : errors);
}

/** A rule about the text that stands in the field, which an empty field passes. */
export function textRule(allows: (text: string) => boolean, errors: ValidationErrors): ValidatorFn {
  return rule<unknown>((value) => allows(String(value)), errors);
}

/** Nothing, an empty text or an empty list: whether a field may be empty is another rule's concern. */
export function isBlank(value: unknown): boolean {
  return value == null || value === '' || (Array.isArray(value) && !value.length);
}

/** Something is filled in, and not only blanks. */
export const isFilled: ValidatorFn = ({ value }: AbstractControl<unknown>) =>
  isBlank(typeof value === 'string' ? value.trim() : value) ? { required: true } : null;

/** Runs a field's rules anew whenever another one changes. */
export function revalidateWith(control: AbstractControl, other: AbstractControl): Subscription {
  return other.valueChanges.subscribe(() => control.updateValueAndValidity({ emitEvent: false }));
}
