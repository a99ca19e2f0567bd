import { Component, computed } from '@angular/core';
import { CurrencySignDirective } from '@/ui/kit';
import { ControlBaseDirective } from '../controls/control-base';
import { ControlFieldDirective } from '../controls/control-field';
import { FormControlContainerComponent } from '../controls/form-control-container';
import type { RangeSliderControl } from './range-slider-control';
import { RangeSliderControlModel } from './range-slider-control-model';
import { SteppedSliderComponent } from './stepped-slider';

/** A number to type, with a slider below it; or, for a `RangeSliderControlModel`, a slider with a few stops. */
@Component({
  selector: 'slider-control',
  imports: [
    ControlFieldDirective,
    CurrencySignDirective,
    FormControlContainerComponent,
    SteppedSliderComponent,
  ],
  templateUrl: './slider-control.html',
  styleUrl: './slider-control.css',
})
export class SliderControlComponent extends ControlBaseDirective<RangeSliderControl> {
  protected readonly stepped = computed(() => {
    const model: unknown = this.model();
    return model instanceof RangeSliderControlModel ? model : undefined;
  });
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
