import { Directive, computed, forwardRef, input } from '@angular/core';
import { NG_VALUE_ACCESSOR } from '@angular/forms';

import { Mask } from '../models/mask';
import { TypedFieldDirective } from '../controls/typed-field';
import { dottedDate } from './date-format';

/** What was typed where a day should stand: an invalid date that keeps its text. */
function unreadable(text: string): Date {
  return Object.assign(new Date(NaN), { text });
}

/** The text that was typed and is no day. */
export function unreadText(date: Date | null): string | undefined {
  return (date as { text?: string } | null)?.text;
}

/** A day typed as 05.12.2024. The form receives null for an empty field, and an invalid date for a text that is none. */
@Directive({
  selector: 'input[dateField]',
  providers: [{ provide: NG_VALUE_ACCESSOR, useExisting: forwardRef(() => DateFieldDirective), multi: true }],
  host: { '[attr.inputmode]': 'format() && "numeric"', autocomplete: 'off' },
})
export class DateFieldDirective extends TypedFieldDirective {
  readonly dateFormat = input(dottedDate);

  protected readonly format = computed(() => Mask.of(this.dateFormat()));

  override writeValue(date: Date | null): void {
    this.show(unreadText(date) ?? this.dateFormat().write(date));
  }

  protected override type(event: Event): void {
    if (this.dateFormat() !== dottedDate) {
      return super.type(event);
    }
    const { inputType, data } = event as InputEvent;
    const isDigit = /^\d$/.test(data ?? '');
    if (isDigit && hasShortPart(this.field.value)) {
      // The second digit of a corrected day or month may still come.
      this.show(this.field.value);
      return this.change(unreadable(this.field.value));
    }
    if (!isDigit && !inputType?.startsWith('delete')) {
      this.addZeros();
    }
    super.type(event);
  }

  protected override leave(): void {
    if (this.dateFormat() !== dottedDate) {
      const day = this.dateFormat().read(this.field.value);
      if (day) {
        this.writeValue(day);
      }
    } else if (hasShortPart(this.field.value)) {
      this.show(withZeros(this.field.value));
      this.report(this.field.value);
    }
    super.leave();
  }

  protected override report(shown: string): void {
    this.change(shown ? (this.dateFormat().read(shown) ?? unreadable(shown)) : null);
  }

  /** A day or month of one digit is complete once a point, or what stands for one, follows. */
  private addZeros(): void {
    const { value, selectionStart } = this.field;
    const complete = withZeros(value);
    if (complete === value) {
      return;
    }
    const caret = (selectionStart ?? value.length) + complete.length - value.length;
    this.field.value = complete;
    this.field.setSelectionRange(caret, caret);
  }
}

function withZeros(text: string): string {
  return text.replace(/(^|\D)(\d)(?=\D)/g, '$10$2');
}

/** The points stand where they belong, but the day or the month has one digit. */
function hasShortPart(text: string): boolean {
  return /^\d\d?\.\d\d?\.\d{0,4}$/.test(text) && withZeros(text) !== text;
}
