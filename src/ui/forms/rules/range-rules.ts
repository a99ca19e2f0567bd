import type { AbstractControl, ValidatorFn } from '@angular/forms';
import { toNumber } from '@/core/utilities';
import { isBlank, revalidateWith } from './rule';

/** Rules for the two ends of a range: give one to each field, then tell the pair which fields they are. */
export function checkMoreOrEqual() {
  let lower: AbstractControl | undefined;
  let upper: AbstractControl | undefined;
  const inOrder = () =>
    isBlank(lower?.value) || isBlank(upper?.value) || toNumber(lower?.value) <= toNumber(upper?.value);
  return {
    minValidator: (() => (inOrder() ? null : { minValidator: true })) as ValidatorFn,
    maxValidator: (() => (inOrder() ? null : { maxValidator: true })) as ValidatorFn,
    init(first: AbstractControl, second: AbstractControl): void {
      [lower, upper] = [first, second];
      revalidateWith(first, second);
      revalidateWith(second, first);
    },
  };
}
