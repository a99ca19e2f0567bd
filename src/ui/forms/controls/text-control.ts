import { Component, computed, linkedSignal } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { IconComponent } from '@/ui/kit';
import type { NumberControlModel } from '../models/number-control-model';
import { ControlInputType, TextControlModel } from '../models/text-control-model';
import { ControlBaseDirective } from './control-base';
import { ControlFieldDirective } from './control-field';
import { FormControlContainerComponent } from './form-control-container';
import { Mask } from '../models/mask';
import { VnMaskDirective } from './mask-directive';

/** Input types that only bring up a keyboard of digits. */
const digits = ['card', 'cvc'];

/** A line of text: also numbers, phones, codes and passwords. */
@Component({
  selector: 'text-control',
  imports: [
    ControlFieldDirective,
    FormControlContainerComponent,
    IconComponent,
    ReactiveFormsModule,
    VnMaskDirective,
  ],
  templateUrl: './text-control.html',
})
export class TextControlComponent extends ControlBaseDirective<TextControlModel | NumberControlModel> {
  protected readonly text = computed(() => {
    const model = this.model();
    return model instanceof TextControlModel ? model : undefined;
  });
  protected readonly isPassword = computed(() => this.text()?.InputType === ControlInputType.password);
  /** The password's characters don't show. */
  protected readonly hidden = linkedSignal(() => this.isPassword());
  protected readonly type = computed(() => {
    const text = this.text();
    if (this.isPassword()) {
      return this.hidden() ? 'password' : 'text';
    }
    if (!text || text.InputType === ControlInputType.number) {
      return 'text';
    }
    return digits.includes(text.InputType) || String(text.Regexp) === '[0-9]{10}' ? 'tel' : text.InputType;
  });
  /** A number is typed as text: the browser's own number field drops what it can't read. */
  protected readonly inputMode = computed(() => {
    const text = this.text();
    return text?.InputMode ?? (!text || text.InputType === ControlInputType.number ? 'decimal' : null);
  });
  /** Where characters come or go by themselves, the browser would cut a pasted text too early. */
  protected readonly maxLength = computed(() => {
    const text = this.text();
    return Mask.of(text?.VnMask) || text?.RegexpReplaceMask ? null : (text?.MaxLength ?? null);
  });

  /** What lies over the text while the field has no focus; the text itself is never changed. */
  protected readonly stars = computed(() => {
    const model = this.text();
    if (!model?.BlurTextMask || this.isPassword()) {
      return '';
    }
    const value = model.Control.state().value ?? '';
    const text = Mask.of(model.VnMask)?.write(value) ?? value;
    return text.length > 4 ? text.slice(0, 2) + '*'.repeat(text.length - 4) + text.slice(-2) : '';
  });

  /** Fields that limit what is typed say at once what is wrong. */
  protected showMessages(): void {
    if (this.text()?.MaxLength || this.model()?.RegexpReplaceMask) {
      this.model()?.Control.markAsTouched();
    }
  }
}
