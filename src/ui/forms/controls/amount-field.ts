import { Directive, computed, forwardRef, input } from '@angular/core';
import { NG_VALUE_ACCESSOR } from '@angular/forms';
import {
  completeFraction,
  groupDigits,
  hideZeroFraction,
  keepAmount,
  withoutGroupMarks,
  writeAmount,
} from '../models/amount-format';
import type { AmountFormat } from '../models/amount-format';
import { TypedFieldDirective } from './typed-field';
import type { TypingFormat } from './typing';

/** How amounts are typed: digits in groups, one comma, no more kopecks than there are. */
export function amountTyping(format: AmountFormat): TypingFormat {
  return {
    keep: (text) => keepAmount(text, format),
    show: (kept) => groupDigits(kept, format),
    pasted: withoutGroupMarks,
  };
}

/** Shapes an amount while it is typed, and writes its kopecks out once the user has left. */
@Directive({
  selector: 'input[amountField]',
  providers: [
    { provide: NG_VALUE_ACCESSOR, useExisting: forwardRef(() => AmountFieldDirective), multi: true },
  ],
  host: { '(focus)': 'enter()' },
})
export class AmountFieldDirective extends TypedFieldDirective {
  readonly amountField = input.required<AmountFormat>();

  protected readonly format = computed(() => amountTyping(this.amountField()));

  override writeValue(value: number | string | null): void {
    this.show(writeAmount(value, this.amountField()));
  }

  protected enter(): void {
    if (this.field.readOnly) {
      return;
    }
    this.show(hideZeroFraction(this.field.value, this.amountField()));
    this.field.setSelectionRange(this.field.value.length, this.field.value.length);
  }

  protected override leave(): void {
    this.show(completeFraction(this.field.value, this.amountField()));
    super.leave();
  }
}
