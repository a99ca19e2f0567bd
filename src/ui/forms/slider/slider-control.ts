/*
 * Joins a typed field and a slider over one model, which holds the value for both; `part` follows
 * that value, and `drag` writes to it.
 */
import { Component, computed } from '@angular/core';
import { CurrencySignDirective } from '@/ui/kit';
import { ControlBaseDirective } from '../controls/control-base';
import { ControlFieldDirective } from '../controls/control-field';
import { FormControlContainerComponent } from '../controls/form-control-container';
import type { RangeSliderControl } from './range-slider-control';
import { SliderFieldDirective } from './slider-field';
import { partBefore } from './slider-values';

/** A number to type, with a slider below it. */
@Component({
  selector: 'slider-control',
  imports: [
    ControlFieldDirective,
    CurrencySignDirective,
    FormControlContainerComponent,
    SliderFieldDirective,
  ],
  templateUrl: './slider-control.html',
  styleUrl: './slider-control.css',
})
export class SliderControlComponent extends ControlBaseDirective<RangeSliderControl> {
  /**
   * With limits of 100 and 1 000 000, a value of 50 000 gives 49 900 / 999 900, about 0.05.
   */
  protected readonly part = computed(() => partBefore(this.model()!.CurrentValue, this.model()!.Config));

  protected drag(value: string): void {
    const model = this.model()!;
    // Angular doesn't mark a control dirty when code sets its value, so a drag has to do it.
    model.Control.markAsDirty();
    // The text becomes a number, which the model moves to the nearest step within its limits.
    model.setValue(Number(value));
  }
}
