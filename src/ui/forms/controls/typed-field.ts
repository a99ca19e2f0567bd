import { Directive, ElementRef, inject } from '@angular/core';
import type { Signal } from '@angular/core';
import type { ControlValueAccessor } from '@angular/forms';
import { noop } from 'rxjs';
import { retype } from '../models/typing';
import type { TypingFormat } from '../models/typing';

/** Ties a text field to its form control and rewrites what is typed, with the caret kept in its place. */
@Directive({ host: { '(input)': 'type($event)', '(compositionend)': 'type($event)', '(blur)': 'leave()' } })
export abstract class TypedFieldDirective implements ControlValueAccessor {
  protected readonly field =
    inject<ElementRef<HTMLInputElement | HTMLTextAreaElement>>(ElementRef).nativeElement;
  /** The format in force; without one the text passes unchanged. */
  protected abstract readonly format: Signal<TypingFormat | undefined>;
  protected change: (value: unknown) => void = noop;
  private touch: () => void = noop;
  private shown = '';
  /** The user has typed all that stands here since the focus came. */
  private isTypedAnew = false;

  writeValue(value: unknown): void {
    this.show(value == null ? '' : String(value));
  }

  registerOnChange(change: (value: unknown) => void): void {
    this.change = change;
  }

  registerOnTouched(touch: () => void): void {
    this.touch = touch;
  }

  setDisabledState(disabled: boolean): void {
    this.field.disabled = disabled;
  }

  protected type(event: Event): void {
    const before = this.shown;
    const format = this.format();
    const { inputType, data, isComposing } = event as InputEvent;
    const typed = { text: this.field.value, caret: this.field.selectionEnd ?? this.field.value.length };
    this.isTypedAnew ||= typed.text.length === 1;
    // While a word is composed, the browser names all of it at every key.
    const details = { inputType, data: isComposing ? null : data, isTypedAnew: this.isTypedAnew };
    const { text, caret } = format ? retype(before, typed, format, details) : typed;
    if (isComposing) {
      // The phone's keyboard would put the word in once more behind a text that we write.
      return this.report(text);
    }
    this.show(text);
    if (format) {
      this.field.setSelectionRange(caret, caret);
    }
    // A key that the format refuses changes nothing, so nobody need hear of it.
    if (text !== before || event.type === 'compositionend') {
      this.report(text);
    }
  }

  protected leave(): void {
    this.isTypedAnew = false;
    this.touch();
  }

  /** Hands the form what stands for the shown text. */
  protected report(shown: string): void {
    this.change(shown);
  }

  protected show(text: string): void {
    this.shown = text;
    // Writing the same text would throw the caret to the end.
    if (this.field.value !== text) {
      this.field.value = text;
    }
  }
}
