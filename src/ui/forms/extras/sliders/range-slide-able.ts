import { Directive, ElementRef, afterRenderEffect, inject, input, output } from '@angular/core';

/** The lower and the upper end of a range of numbers. */
export interface NumberRange {
  readonly min: number;
  readonly max: number;
}

/** Makes a range input one of the two handles of a track: it stops at the other one. */
@Directive({ selector: 'input[type=range][rangeSlideAble]', host: { '(input)': 'move()' } })
export class RangeSlideAbleDirective {
  /** Where the two handles stand. */
  readonly range = input.required<NumberRange>();
  /** Which of them this one is; nothing for the only one, which stands at the lower end. */
  readonly rangePosition = input<'first' | 'second'>();
  readonly valueChange = output<number>();

  private readonly handle = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;

  constructor() {
    // After the input has its own bounds, as it keeps its value within them.
    afterRenderEffect(() => (this.handle.value = String(this.held())));
  }

  protected move(): void {
    const { min, max } = this.range();
    let value = Number(this.handle.value);
    if (this.rangePosition() === 'first') {
      value = Math.min(value, max);
    }
    if (this.rangePosition() === 'second') {
      value = Math.max(value, min);
    }
    this.handle.value = String(value);
    if (value !== this.held()) {
      this.valueChange.emit(value);
    }
  }

  private held(): number {
    return this.rangePosition() === 'second' ? this.range().max : this.range().min;
  }
}
