import { Component, computed } from '@angular/core';
import { CurrencySignDirective } from '@/ui/kit';
import { ControlBaseDirective } from '../controls/control-base';
import { ControlFieldDirective } from '../controls/control-field';
import { FormControlContainerComponent } from '../controls/form-control-container';
import type { RangeSliderControl } from './range-slider-control';

/** A number to type, with a slider below it. */
@Component({
  selector: 'slider-control',
  imports: [ControlFieldDirective, CurrencySignDirective, FormControlContainerComponent],
  templateUrl: './slider-control.html',
  styleUrl: './slider-control.css',
})
export class SliderControlComponent extends ControlBaseDirective<RangeSliderControl> {
  /** How much of the track lies before the handle. */
  protected readonly part = computed(() => {
    const { CurrentValue, Config } = this.model()!;
    return (CurrentValue - Config.min) / (Config.max - Config.min || 1);
  });

  protected type(field: HTMLInputElement): void {
    const model = this.model()!;
    this.change(model.read(field.value));
    field.value = model.Text;
  }

  protected drag(value: string): void {
    const model = this.model()!;
    model.Control.markAsDirty();
    model.setValue(Number(value));
  }
}
