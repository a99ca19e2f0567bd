/*
 * Checks how a slider's number is derived from values set in code, from typed text and from its
 * limits.
 */
import { RangeSliderControl } from './range-slider-control';
import type { SliderConfig } from './slider-values';

const limits = { min: 0, max: 1000, step: 2, initValue: { start: 100 } };
const slider = (config: Partial<SliderConfig> = {}, value = 0) =>
  new RangeSliderControl('Limit', value, {}, { ...limits, ...config });

// 517.3 is 258.65 steps of 2, so 259 steps give 518. A start of 0 counts as none and yields to
// `min`.
it.each([
  [517.3, {}, 518],
  [5000, {}, 1000],
  [null, {}, 0],
  [undefined, {}, 100],
  [undefined, { min: 10, initValue: { start: 0 } }, 10],
  [0, { min: -50 }, -50],
  [17.3, { step: 0 }, 17.3],
  [73, { step: 24.6 }, 73.8],
])('takes %s with %o as %s', (value, config, expected) => {
  const model = slider(config);
  model.setValue(value);
  expect(model.Control.value).toBe(expected);
});

// Unreadable text keeps the current 500; '1 234,56' rounds to 1235 and is cut to 1000.
it.each([
  ['1 234,56', {}, 1000],
  ['251', {}, 251],
  ['250,5', { applyDivisional: true }, 250.5],
  ['', { min: 100 }, 100],
  ['сто', {}, 500],
  ['70,500', {}, 500],
])('reads "%s" with %o as %s', (text, config, expected) =>
  expect(slider(config, 500).read(text)).toBe(expected),
);

// An explicit `undefined` overrides the step of `limits`. 12345 rounds to 123 hundreds, and 12300
// / 500 is 24.6.
it.each([
  [12345, 24.6],
  [1000000, 2000],
  [40, 0],
])('has a step for up to %s by itself: %s', (max, step) =>
  expect(slider({ max, step: undefined }).Config.step).toBe(step),
);
