/*
 * Shows range sliders bound to form controls, a slider limited to a list of stops, and two bars
 * that compare an amount with a value. The `slider` helper pairs each title and set of options
 * with its own control, and the template prints the control's value beneath the slider. The
 * constructor then disables one of the controls.
 */
import { JsonPipe } from '@angular/common';
import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { AmountControlModel, LiveControl, RangeSliderControlModel } from '@/ui/forms';
import {
  AmountProgressControlComponent,
  RangeSliderControlComponent,
  SliderRangeComponent,
} from '@/ui/forms/extras';
import type { SliderRangeOptions } from '@/ui/forms/extras';
import { Sample, SectionPage } from '@/ui/showcase';

/** Sliders with two handles or a few stops, and the bar of what is left of an amount. */
@Component({
  selector: 'vn-sliders-section',
  imports: [
    AmountProgressControlComponent,
    JsonPipe,
    RangeSliderControlComponent,
    ReactiveFormsModule,
    Sample,
    SectionPage,
    SliderRangeComponent,
  ],
  template: `
    <vn-section title="Ползунки">
      @for (slider of sliders; track slider.title) {
        <vn-sample [title]="slider.title">
          <div class="card card_pad">
            <vn-slider-range
              [label]="slider.title"
              [options]="slider.options"
              [currency]="slider.currency"
              [formControl]="slider.control"
            />
            <p class="text-note">В форме: {{ slider.control.state().value | json }}</p>
          </div>
        </vn-sample>
      }
      <vn-sample title="Только из списка">
        <div class="card card_pad"><range-slider-control [model]="months" /></div>
      </vn-sample>
      <vn-sample title="Остаток">
        <div class="card card_pad stack">
          <amount-progress-control [model]="limit" [value]="2500" />
          <amount-progress-control [model]="spent" [value]="12000" />
        </div>
      </vn-sample>
    </vn-section>
  `,
})
export class SlidersSection {
  /**
   * The template tracks sliders by title, so titles must stay unique. The first has null in its
   * control and its range in `initValue`. The second counts in minutes: 0 to 1440 is a whole day,
   * a step is half an hour, and 540 to 1080 means 9:00 to 18:00. The single number 517 lies
   * between two steps of 2.
   */
  protected readonly sliders = [
    slider(
      'Сумма',
      { min: 0, max: 1000, step: 10, useRange: true, useInputs: true, initValue: { start: 100, end: 500 } },
      null,
      'RUB',
    ),
    slider(
      'Часы работы',
      { min: 0, max: 1440, step: 30, useRange: true, useInputs: true, useMinutes: true },
      { min: 540, max: 1080 },
    ),
    slider('Без полей', { min: 1, max: 36, useRange: true }, { min: 6, max: 24 }),
    slider('Одно число', { min: 0, max: 1000, step: 2, useInputs: true }, 517),
    slider('Недоступен', { min: 0, max: 100, useRange: true, useInputs: true }, { min: 20, max: 60 }),
  ];

  /**
   * The starting value 6 is one of the listed stops, which are unevenly spaced.
   */
  protected readonly months = new RangeSliderControlModel(
    'Months',
    6,
    { label: 'Срок вклада (в месяцах)' },
    { RangeList: [1, 3, 6, 12, 24, 36] },
  );
  /**
   * The template sets 2500 against this 10000, a quarter of it.
   */
  protected readonly limit = new AmountControlModel('Limit', 10000, {
    label: 'Лимит на месяц',
    currency: 'USD',
  });
  /**
   * Here the template's value is 12000, which exceeds the amount by 2000.
   */
  protected readonly spent = new AmountControlModel('Spent', 10000, {
    label: 'Исчерпан',
    currency: 'RUB',
    readonly: true,
  });

  constructor() {
    // Picks the control by position, so the slider titled as unavailable has to remain last in the
    // array.
    this.sliders.at(-1)?.control.disable();
  }
}

/**
 * `value` is unknown so that one helper accepts null, a single number or a pair of bounds. Without
 * a currency the field is undefined.
 */
function slider(title: string, options: SliderRangeOptions, value: unknown, currency?: string) {
  return { title, options, currency, control: new LiveControl(value) };
}
