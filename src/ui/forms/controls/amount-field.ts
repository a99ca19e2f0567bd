import { Directive, computed, forwardRef, input } from '@angular/core';
import { NG_VALUE_ACCESSOR } from '@angular/forms';
import {
  completeFraction,
  groupDigits,
  hideZeroFraction,
  keepAmount,
  readSum,
  withoutLeadingZeros,
  writeAmount,
} from '../models/amount-format';
import type { AmountFormat } from '../models/amount-format';
import { TypedFieldDirective } from './typed-field';
import { join } from '../models/typing';
import type { TypingFormat } from '../models/typing';

/** How amounts are typed: digits in groups, one comma, no more kopecks than there are. */
export function amountTyping(format: AmountFormat): TypingFormat {
  return {
    keep: (text) => keepAmount(text, format),
    show: (kept) => groupDigits(kept, format),
    insert: ({ before, added, after }) => {
      const sum = readSum(added);
      if (sum === undefined) {
        return undefined;
      }
      // Zeros behind the caret stay: the digit that they wait for may come next.
      const start = withoutLeadingZeros(before + sum);
      return join({ before: start === '0' && /^\d/.test(after) ? '' : start, added: '', after });
    },
  };
}

/**
 * Shapes an amount while it is typed, and writes its kopecks out once the user has left. A double tap selects all of it:
 * the browser takes what stands between two blanks for a word.
 */
@Directive({
  selector: 'input[amountField]',
  providers: [
    { provide: NG_VALUE_ACCESSOR, useExisting: forwardRef(() => AmountFieldDirective), multi: true },
  ],
  host: { '(focus)': 'enter()', '(dblclick)': 'field.select()' },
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
    const { value, selectionStart, selectionEnd } = this.field;
    // Who comes with Tab types over the amount: the browser has selected it.
    const isSelected = selectionStart === 0 && selectionEnd === value.length;
    this.show(hideZeroFraction(value, this.amountField()));
    const { length } = this.field.value;
    this.field.setSelectionRange(isSelected ? 0 : length, length);
  }

  protected override leave(): void {
    this.show(completeFraction(withoutLeadingZeros(this.field.value), this.amountField()));
    super.leave();
  }

  /** The form gets the amount as it will stand there at rest. */
  protected override report(shown: string): void {
    super.report(withoutLeadingZeros(shown));
  }
}
