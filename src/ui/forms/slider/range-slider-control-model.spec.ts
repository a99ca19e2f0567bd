/*
 * Follows one stepped slider model through its life: stops sorted without duplicates, a value
 * moved to the nearest stop, and stops replaced under it.
 */
import { RangeSliderControlModel } from './range-slider-control-model';

it('a slider with stops holds only listed values, and leaves the caller’s list alone', () => {
  const RangeList = [30, 10, 20, 10];
  const model = new RangeSliderControlModel('Months', null, {}, { RangeList });
  expect([model.RangeList, model.getValue(), model.NotData]).toEqual([[10, 20, 30], 10, false]);
  expect(RangeList).toEqual([30, 10, 20, 10]);
  model.setValue(22);
  model.createConfigFromSteppedOptions({ RangeList: [20, 5] });
  // 22 had become 20, which the new stops still contain.
  expect(model.getValue()).toBe(20);
  // 20 is gone now, so the first stop takes over.
  model.createConfigFromSteppedOptions({ RangeList: [7] });
  expect([model.getValue(), model.NotData]).toEqual([7, true]);
});
