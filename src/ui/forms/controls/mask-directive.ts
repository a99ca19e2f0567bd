import { Directive, computed, effect, forwardRef, input, untracked } from '@angular/core';
import { NG_VALUE_ACCESSOR } from '@angular/forms';
import type { MaskOptions } from '../models/mask-options';
import { Mask } from '../models/mask';
import { TypedFieldDirective } from './typed-field';
import { without } from '../models/typing';

/** Keeps a field in the shape of a mask while the user types, or free of the characters it doesn't take. */
@Directive({
  selector: 'input[vnMask], input[regexpReplaceMask], textarea[vnMask]',
  providers: [{ provide: NG_VALUE_ACCESSOR, useExisting: forwardRef(() => VnMaskDirective), multi: true }],
  host: { '(focus)': 'enter()' },
})
export class VnMaskDirective extends TypedFieldDirective {
  readonly vnMask = input<MaskOptions>();
  readonly regexpReplaceMask = input<RegExp>();
  /** The most characters that are left once the unwanted ones are gone. */
  readonly room = input<number>();
  /** Blanks at the ends belong to the text, as in a password. Elsewhere phones put them behind the words. */
  readonly keepsBlanks = input(false);

  private readonly mask = computed(() => Mask.of(this.vnMask()));
  protected readonly format = computed(() => {
    const unwanted = this.regexpReplaceMask();
    return this.mask() ?? (unwanted && without(unwanted, this.room()));
  });

  constructor() {
    super();
    // A mask that comes later takes hold of the text that is there.
    effect(() => {
      const mask = this.mask();
      untracked(() => mask && this.show(mask.write(this.field.value)));
    });
  }

  override writeValue(value: unknown): void {
    const text = value == null ? '' : String(value);
    this.show(this.mask()?.write(text) ?? text);
  }

  protected override report(shown: string): void {
    this.change(this.mask()?.value(shown) ?? (this.keepsBlanks() ? shown : shown.trim()));
  }

  protected enter(): void {
    const mask = this.mask();
    if (mask && this.vnMask()?.clearOnBlur) {
      this.show(mask.write(this.field.value));
    }
  }

  protected override leave(): void {
    const mask = this.mask();
    const options = this.vnMask();
    if (mask?.value(this.field.value) === '') {
      this.show(mask.show(''));
    } else if (mask && options?.clearOnBlur) {
      this.show(Mask.of({ ...options, unMask: true })!.value(this.field.value));
    }
    super.leave();
  }
}
