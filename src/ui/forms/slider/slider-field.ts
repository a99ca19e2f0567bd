import { Directive, computed, effect, input } from '@angular/core';
import { amountTyping } from '../controls/amount-field';
import { TypedFieldDirective } from '../controls/typed-field';
import type { RangeSliderControl } from './range-slider-control';

/** The field above a slider: the form follows each key, while what is typed stays until the user leaves the field. */
@Directive({ selector: 'input[sliderField]', host: { '(dblclick)': 'field.select()' } })
export class SliderFieldDirective extends TypedFieldDirective {
  readonly sliderField = input.required<RangeSliderControl>();

  protected readonly format = computed(() => {
    const { applyDivisional, needDelimiter = false } = this.sliderField().Config;
    return amountTyping({ FractionSize: applyDivisional ? 2 : 0, WithSeparator: needDelimiter });
  });
  /** What the slider has made of the text that is being typed. */
  private taken?: number;

  constructor() {
    super();
    effect(() => {
      const { CurrentValue, Text } = this.sliderField();
      if (CurrentValue !== this.taken) {
        this.rest(Text);
      }
    });
  }

  protected override report(shown: string): void {
    const model = this.sliderField();
    this.taken = model.read(shown);
    if (this.taken !== model.CurrentValue) {
      model.Control.markAsDirty();
      model.Control.setValue(this.taken);
    }
  }

  protected override leave(): void {
    this.rest(this.sliderField().Text);
    super.leave();
  }

  private rest(text: string): void {
    this.taken = undefined;
    this.show(text);
  }
}
