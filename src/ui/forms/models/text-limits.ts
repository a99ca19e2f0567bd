import { Validators } from '@angular/forms';
import type { ValidationErrors, ValidatorFn } from '@angular/forms';
import { Mask } from './mask';
import type { MaskOptions } from './mask-options';

/** Limits that every kind of text field knows. */
export interface TextLimits {
  minLength?: number;
  maxLength?: number;
  /** A text has to match the whole value; a compiled pattern brings its own anchors. */
  regexp?: string | RegExp;
  /** An account and a BIK that have to fit each other. */
  accbik?: { check(): boolean };
  /** Hold the field against another one. */
  checkTwoControlsValueEqual?: { checkEqual(): ValidationErrors | null };
  checkTwoControlsValueNotEqual?: { checkNotEqual(): ValidationErrors | null };
  vnMask?: MaskOptions;
}

export function textLimitValidators(limits: TextLimits): ValidatorFn[] {
  const { minLength, maxLength, regexp, accbik, vnMask } = limits;
  const { checkTwoControlsValueEqual: same, checkTwoControlsValueNotEqual: other } = limits;
  const complete: ValidatorFn = ({ value }) => (isHeldBack(value, vnMask) ? { pattern: true } : null);
  return [
    ...(vnMask?.emitOnComplete ? [complete] : []),
    ...(minLength ? [Validators.minLength(minLength)] : []),
    ...(maxLength ? [Validators.maxLength(maxLength)] : []),
    ...(regexp ? [Validators.pattern(withoutMemory(regexp))] : []),
    ...(accbik ? [() => (accbik.check() ? null : { bikacc: {} })] : []),
    ...(same ? [() => same.checkEqual()] : []),
    ...(other ? [() => other.checkNotEqual()] : []),
  ];
}

/** The text has to fill its mask before the form reads it, and doesn't. */
export function isHeldBack(text: unknown, mask?: MaskOptions): boolean {
  return !!mask?.emitOnComplete && !!Mask.of(mask)?.isIncomplete(String(text ?? ''));
}

/** A global pattern goes on searching where it last stopped, so it would refuse every other time. */
function withoutMemory(regexp: string | RegExp): string | RegExp {
  return typeof regexp === 'string' ? regexp : new RegExp(regexp, regexp.flags.replace(/[gy]/g, ''));
}
