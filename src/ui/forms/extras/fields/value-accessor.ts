import { signal } from '@angular/core';
import type { ControlValueAccessor } from '@angular/forms';
import { noop } from 'rxjs';

/** The base of a component that is bound with `[formControl]` rather than given a model. */
export abstract class ValueAccessor<Value> implements ControlValueAccessor {
  protected readonly disabled = signal(false);
  protected report: (value: Value) => void = noop;
  protected touch: () => void = noop;

  abstract writeValue(value: unknown): void;

  registerOnChange(report: (value: Value) => void): void {
    this.report = report;
  }

  registerOnTouched(touch: () => void): void {
    this.touch = touch;
  }

  setDisabledState(disabled: boolean): void {
    this.disabled.set(disabled);
  }
}
