import { Component, computed, input } from '@angular/core';
import type { FieldOwner } from '../controls/control-base';
import { ControlFieldDirective } from '../controls/control-field';
import type { RangeSliderControlModel } from './range-slider-control-model';

/** More numbers than this would run into each other on a narrow phone. */
const mostLabels = 12;

/** The inside of a `slider-control` whose handle stops only at listed values. */
@Component({
  selector: 'stepped-slider',
  imports: [ControlFieldDirective],
  templateUrl: './stepped-slider.html',
  styleUrls: ['./slider-control.css', './stepped-slider.css'],
})
export class SteppedSliderComponent {
  readonly model = input.required<RangeSliderControlModel>();
  readonly control = input.required<FieldOwner>();

  protected readonly last = computed(() => this.model().RangeList.length - 1);
  protected readonly place = computed(() => this.model().RangeList.indexOf(this.model().CurrentValue));
  /** How much of the track lies before the handle. */
  protected readonly part = computed(() => this.place() / this.last());
  protected readonly stops = computed(() => {
    const { RangeList } = this.model();
    const last = this.last();
    const every = Math.ceil(RangeList.length / mostLabels);
    const isNamed = (index: number) => index === last || (index % every === 0 && last - index >= every);
    return RangeList.map((value, index) => ({ value, label: isNamed(index) ? value : '' }));
  });

  protected drag(place: number): void {
    const model = this.model();
    model.Control.markAsDirty();
    model.setValue(model.RangeList[place]);
  }
}
