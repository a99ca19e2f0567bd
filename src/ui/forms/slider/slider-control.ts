import { Component, computed, signal } from '@angular/core';
import { CurrencySignDirective } from '@/ui/kit';
import { ControlBaseDirective } from '../controls/control-base';
import { ControlFieldDirective } from '../controls/control-field';
import { FormControlContainerComponent } from '../controls/form-control-container';
import type { RangeSliderControl } from './range-slider-control';
import { partBefore } from './slider-values';

/** A number to type, with a slider below it. */
@Component({
  selector: 'slider-control',
  imports: [ControlFieldDirective, CurrencySignDirective, FormControlContainerComponent],
  templateUrl: './slider-control.html',
  styleUrl: './slider-control.css',
})
export class SliderControlComponent extends ControlBaseDirective<RangeSliderControl> {
  protected readonly text = computed(() => this.typed() ?? this.model()!.Text);
  protected readonly part = computed(() => partBefore(this.model()!.CurrentValue, this.model()!.Config));
  private readonly typed = signal<string | undefined>(undefined);

  /** The form follows each key, while the field keeps what is typed until the user leaves it. */
  protected type(text: string): void {
    this.typed.set(text);
    if (text.trim()) {
      this.take(text);
    }
  }

  protected leave(field: HTMLInputElement): void {
    this.take(field.value);
    this.typed.set(undefined);
    field.value = this.model()!.Text;
  }

  protected drag(value: string): void {
    const model = this.model()!;
    model.Control.markAsDirty();
    model.setValue(Number(value));
  }

  private take(text: string): void {
    const model = this.model()!;
    const value = model.read(text);
    if (value !== model.CurrentValue) {
      this.change(value);
    }
  }
}
