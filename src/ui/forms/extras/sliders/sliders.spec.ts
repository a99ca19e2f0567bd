/*
 * Renders the sliders and checks both what the form receives and what the user sees. The range
 * slider sits in a host with a real FormControl, so values travel in both directions: written by
 * the form at the start, then typed or dragged through the inputs. The amount bar needs no host
 * and gets its inputs directly.
 */
import { Component, input } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { AmountControlModel } from '../../models/amount-control-model';
import { AmountProgressControlComponent } from './amount-progress-control';
import { SliderRangeComponent } from './slider-range';
import type { SliderRangeOptions } from './slider-range';

@Component({
  imports: [ReactiveFormsModule, SliderRangeComponent],
  template: `<vn-slider-range label="Сумма" [options]="options()" [formControl]="control()" />`,
})
class Host {
  readonly options = input.required<SliderRangeOptions>();
  readonly control = input.required<FormControl>();
}

/**
 * The given options come last and so override the defaults, a range with text fields on a track
 * from 0 to 1440.
 */
async function slider(options: Partial<SliderRangeOptions>, value: unknown) {
  const fixture = TestBed.createComponent(Host);
  const control = new FormControl(value);
  fixture.componentRef.setInput('options', {
    min: 0,
    max: 1440,
    useInputs: true,
    useRange: true,
    ...options,
  });
  fixture.componentRef.setInput('control', control);
  // The slider reports its corrected value in a microtask after the first write, so the control
  // holds it only after this wait.
  await fixture.whenStable();
  const inputs = [...(fixture.nativeElement as HTMLElement).querySelectorAll('input')];
  return { fixture, control, inputs };
}

const pair = (min: unknown, max: unknown) => ({ min, max });

// For '5000' and -3 the ends are first held to the track, as 1440 and 0, and then put in order.
// The time 543.27 keeps its fraction in the form, while the field cuts it to 9 hours and 3
// minutes.
it.each<[Partial<SliderRangeOptions>, unknown, unknown, string]>([
  [{ initValue: { start: 100, end: 500 } }, null, pair(100, 500), '100'],
  [{}, pair('5000', -3), pair(0, 1440), '0'],
  [{ useMinutes: true }, pair(0, '18:00'), pair(0, 1080), '00:00'],
  [{ useMinutes: true }, pair(543.27, 1080), pair(543.27, 1080), '09:03'],
  [{ useRange: false, step: 2 }, 517, 518, '518'],
  [{ useRange: false }, 5000, 1440, '1440'],
])('a slider with %j makes numbers of %j', async (options, written, held, text) => {
  const { control, inputs } = await slider(options, written);
  expect([control.value, inputs[0].value]).toEqual([held, text]);
});

// The number is the place among the inputs: 0 and 1 are the text fields, 2 and 3 the handles.
// "24:00" stays 1440 in the form but is shown as "00:00", because the hours are taken modulo 24.
it.each<[string, Partial<SliderRangeOptions>, number, string, unknown, string]>([
  ['a lower end above the upper', {}, 0, '900', pair(600, 600), '600'],
  ['an end beyond the track', {}, 1, '9 000', pair(100, 1440), '1440'],
  ['a time', { useMinutes: true }, 0, '09:30', pair(570, 600), '09:30'],
  ['the end of the day', { useMinutes: true }, 1, '24:00', pair(100, 1440), '00:00'],
  ['kopecks', { applyDivisional: true, needFractions: true }, 0, '250,5', pair(250.5, 600), '250,50'],
  ['the first handle past the second', {}, 2, '900', pair(600, 600), '600'],
  ['the second handle past the first', {}, 3, '5', pair(100, 100), '100'],
])('a slider takes %s', async (_, options, place, text, held, shown) => {
  const { fixture, control, inputs } = await slider(options, pair(100, 600));
  inputs[place].value = text;
  // A handle answers to `input`; sending both events lets one test drive handles and text fields
  // alike.
  for (const type of ['input', 'change']) {
    inputs[place].dispatchEvent(new Event(type));
  }
  await fixture.whenStable();
  expect([control.value, inputs[place].value]).toEqual([held, shown]);
});

// The blank pattern means that no note is shown, as with 10000 - 12000 = -2000. A negative use
// leaves 10005, more than the amount, yet the bar stops at 100.
it.each([
  [10000, 2500, '75', /Остаток: 7\s500,00\s\$/],
  [10000, 12000, '0', /^\s*$/],
  [10000, -5, '100', /10\s005,00/],
  [0, 0, '0', /^\s*$/],
])('of %s with %s used, %s percent are left', async (amount, used, percent, text) => {
  const fixture = TestBed.createComponent(AmountProgressControlComponent);
  fixture.componentRef.setInput('model', new AmountControlModel('Limit', amount, { currency: 'USD' }));
  fixture.componentRef.setInput('value', used);
  await fixture.whenStable();
  const element = fixture.nativeElement as HTMLElement;
  expect(element.querySelector('.bar')?.getAttribute('aria-valuenow')).toBe(percent);
  expect(element.textContent).toMatch(text);
});
