import { signal } from '@angular/core';
import type { Signal } from '@angular/core';
import { FormControl } from '@angular/forms';
import type { ValidationErrors } from '@angular/forms';

/** What can be seen of a control at one moment. */
export interface ControlState<Value = unknown> {
  readonly value: Value;
  readonly errors: ValidationErrors | null;
  readonly touched: boolean;
  readonly dirty: boolean;
  readonly disabled: boolean;
}

/** How far a change is told. */
export interface EventOptions {
  emitEvent?: boolean;
  onlySelf?: boolean;
}

const TypedControl = FormControl as unknown as new <Value>(value: Value) => FormControl<Value>;

/**
 * A form control that templates can follow. Angular's own tells of its changes by events only, and of those made
 * with `emitEvent: false` (a value set from code, rules run again for another field) not at all.
 */
export class LiveControl<Value = unknown> extends TypedControl<Value> {
  private readonly seen = signal(this.look(), { equal: looksSame });

  /** Follows the control through every change, silent ones too. */
  readonly state: Signal<ControlState<Value>> = this.seen.asReadonly();

  override updateValueAndValidity(options?: EventOptions): void {
    // Once before the rules run and listeners hear of it, so that they meet the new value everywhere.
    this.follow();
    super.updateValueAndValidity(options);
    this.follow();
  }

  override setErrors(errors: ValidationErrors | null, options?: EventOptions): void {
    super.setErrors(errors, options);
    this.follow();
  }

  override disable(options?: EventOptions): void {
    super.disable(options);
    this.follow();
  }

  override markAsTouched(options?: EventOptions): void {
    super.markAsTouched(options);
    this.follow();
  }

  override markAsUntouched(options?: EventOptions): void {
    super.markAsUntouched(options);
    this.follow();
  }

  override markAsDirty(options?: EventOptions): void {
    super.markAsDirty(options);
    this.follow();
  }

  override markAsPristine(options?: EventOptions): void {
    super.markAsPristine(options);
    this.follow();
  }

  private follow(): void {
    // The base class already calls these methods while it is being constructed.
    this.seen?.set(this.look());
  }

  private look(): ControlState<Value> {
    const { value, errors, touched, dirty, disabled } = this;
    return { value, errors, touched, dirty, disabled };
  }
}

/** A list may have been changed in place, so it never looks the same. */
function looksSame(a: ControlState, b: ControlState): boolean {
  return (
    a.value === b.value &&
    !Array.isArray(a.value) &&
    a.errors === b.errors &&
    a.touched === b.touched &&
    a.dirty === b.dirty &&
    a.disabled === b.disabled
  );
}
