import { Directive, effect, input, signal } from '@angular/core';
import type { FormControl } from '@angular/forms';
import { valueOf } from '../value-of';

/** Gives a field's label the class `move_top` while the field has the focus or a value. */
@Directive({
  selector: '[moveLabel][formControl]',
  host: { '(focus)': 'focused.set(true)', '(blur)': 'focused.set(false)' },
})
export class MoveLabelDirective {
  readonly moveLabel = input.required<HTMLElement>();
  readonly formControl = input.required<FormControl>();

  protected readonly focused = signal(false);

  constructor() {
    const value = valueOf(this.formControl);
    effect(() => this.moveLabel().classList.toggle('move_top', this.focused() || !!value()));
  }
}
