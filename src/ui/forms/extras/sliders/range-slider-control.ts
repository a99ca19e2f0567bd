import { Component, computed } from '@angular/core';
import { ControlBaseDirective } from '../../controls/control-base';
import { ControlFieldDirective } from '../../controls/control-field';
import { FormControlContainerComponent } from '../../controls/form-control-container';
import type { RangeSliderControlModel } from '../../slider/range-slider-control-model';

/** More numbers than this would run into each other on a narrow phone. */
const mostLabels = 12;

/** A slider whose handle stops only at listed values. With fewer than two of them nothing shows. */
@Component({
  selector: 'range-slider-control',
  imports: [ControlFieldDirective, FormControlContainerComponent],
  templateUrl: './range-slider-control.html',
  styleUrls: ['../../slider/slider-control.css', './range-slider-control.css'],
})
export class RangeSliderControlComponent extends ControlBaseDirective<RangeSliderControlModel> {
  protected readonly last = computed(() => this.values().length - 1);
  protected readonly place = computed(() => this.values().indexOf(this.model()!.CurrentValue));
  /** How much of the track lies before the handle. */
  protected readonly part = computed(() => this.place() / this.last());
  protected readonly stops = computed(() => {
    const last = this.last();
    const every = Math.ceil(this.values().length / mostLabels);
    const isNamed = (index: number) => index === last || (index % every === 0 && last - index >= every);
    return this.values().map((value, index) => ({ value, label: isNamed(index) ? value : '' }));
  });

  private readonly values = computed(() => this.model()?.RangeList ?? []);

  protected drag(place: number): void {
    this.change(this.values()[place]);
  }
}
