import { Validators } from '@angular/forms';
import type { ValidatorFn } from '@angular/forms';

/** Limits that every kind of text field knows. */
export interface TextLimits {
  minLength?: number;
  maxLength?: number;
  /** A text has to match the whole value; a compiled pattern brings its own anchors. */
  regexp?: string | RegExp;
  /** An account and a BIK that have to fit each other. */
  accbik?: { check(): boolean };
}

export function textLimitValidators({ minLength, maxLength, regexp, accbik }: TextLimits): ValidatorFn[] {
  return [
    ...(minLength ? [Validators.minLength(minLength)] : []),
    ...(maxLength ? [Validators.maxLength(maxLength)] : []),
    ...(regexp ? [Validators.pattern(withoutMemory(regexp))] : []),
    ...(accbik ? [() => (accbik.check() ? null : { bikacc: {} })] : []),
  ];
}

/** A global pattern goes on searching where it last stopped, so it would refuse every other time. */
function withoutMemory(regexp: string | RegExp): string | RegExp {
  return typeof regexp === 'string' ? regexp : new RegExp(regexp, regexp.flags.replace(/[gy]/g, ''));
}
