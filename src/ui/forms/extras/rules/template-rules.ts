/*
 * Gives template-driven and reactive fields rules that are written as attributes. Each directive
 * registers itself under NG_VALIDATORS, so Angular calls its validate with the control whenever
 * that control is checked. Comparing two fields also needs a check when the other field changes,
 * which an effect asks for through the callback Angular registers.
 */
import { Directive, HostAttributeToken, effect, forwardRef, inject, input, untracked } from '@angular/core';
import { NG_VALIDATORS } from '@angular/forms';
import type { AbstractControl, ValidationErrors, Validator } from '@angular/forms';
import { noop } from 'rxjs';
import { textRule } from '../../rules/rule';
import { valueOf } from '../value-of';

/** The field has to hold the same text as another one. */
@Directive({
  selector: '[validateEqual][formControlName], [validateEqual][formControl], [validateEqual][ngModel]',
  providers: [{ provide: NG_VALIDATORS, useExisting: forwardRef(() => ValidateEqualDirective), multi: true }],
})
export class ValidateEqualDirective implements Validator {
  readonly validateEqual = input<AbstractControl | null>();

  /**
   * Does nothing until Angular hands over its callback, so the effect may run earlier.
   */
  private revalidate = noop;

  constructor() {
    // Has to be called during construction, as valueOf creates an effect of its own.
    const otherValue = valueOf(this.validateEqual);
    effect(() => {
      otherValue();
      // Untracked, or the signals read by the validators would become dependencies of this effect.
      untracked(this.revalidate);
    });
  }

  validate({ value }: AbstractControl): ValidationErrors | null {
    const other = this.validateEqual();
    // Null and undefined count as an empty text, and 5 equals "5" but not "05".
    if (!other || String(value ?? '') === String(other.value ?? '')) {
      return null;
    }
    return { validateEqual: other.value as unknown };
  }

  registerOnValidatorChange(revalidate: () => void): void {
    this.revalidate = revalidate;
  }
}

/** The text has the simple shape of an e-mail address. */
@Directive({
  selector: '[emailPattern][ngModel]',
  providers: [{ provide: NG_VALIDATORS, useExisting: forwardRef(() => EmailPatternDirective), multi: true }],
})
export class EmailPatternDirective implements Validator {
  readonly validate = textRule((text) => /[\w.]+@[a-z\d][a-z\d-]+(\.[a-z\d-]+)*\.[a-z]{2}/i.test(text), {
    emailPattern: { valid: false, message: "Поле 'Email' не корректно" },
  });
}

interface Lengths {
  min?: number;
  max?: number;
  /** No value at all passes. */
  allowNull?: boolean;
}

/** A list or a text is as long as the attribute says: `arrayLength='{"min": 1, "max": 3}'`. */
@Directive({
  selector: '[arrayLength][ngModel]',
  providers: [{ provide: NG_VALIDATORS, useExisting: forwardRef(() => ArrayLengthDirective), multi: true }],
})
export class ArrayLengthDirective implements Validator {
  /**
   * Read once, from a static attribute; a bound one would not be found here.
   */
  private readonly lengths = readLengths(inject(new HostAttributeToken('arrayLength'), { optional: true }));

  validate(control: AbstractControl): ValidationErrors | null {
    const { min = 0, max, allowNull } = this.lengths;
    const value = control.value as { length: number } | null;
    // An empty text or null is decided by `allowNull` alone, whereas an empty list is measured: 0
    // < 1 fails.
    const passes = value ? !(value.length < min || value.length > (max ?? Infinity)) : allowNull;
    return passes ? null : { arrayLength: { valid: false } };
  }
}

function readLengths(json: string | null): Lengths {
  try {
    // A missing attribute becomes an empty text, which JSON.parse rejects, so it ends in the catch
    // as well.
    return (JSON.parse(json ?? '') as Lengths | null) ?? {};
  } catch {
    return {};
  }
}
