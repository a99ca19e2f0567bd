/*
 * Tests the slider's field in a rendered component: typed text reaches the model at once, while
 * the field itself is tidied only on leaving it or when the model changes from outside.
 */
import { TestBed } from '@angular/core/testing';
import { RangeSliderControl } from './range-slider-control';
import { SliderControlComponent } from './slider-control';

/** A limit of 50 000 with its field: `type` puts a text into it as a key would. */
async function openLimit() {
  // No step is given, so it comes out as 2000. The initial 50 000 is a multiple of it; a typed
  // 5000 isn't, and stays as it is.
  const model = new RangeSliderControl(
    'Limit',
    50_000,
    {},
    { min: 100, max: 1_000_000, needDelimiter: true },
  );
  const fixture = TestBed.createComponent(SliderControlComponent);
  fixture.componentRef.setInput('model', model);
  await fixture.whenStable();
  const field = (fixture.nativeElement as HTMLElement).querySelector('input')!;
  const type = async (text: string, inputType = 'insertText') => {
    field.value = text;
    // Assigning `value` from a script fires no event, so the directive would notice nothing
    // without this one.
    field.dispatchEvent(new InputEvent('input', { inputType }));
    await fixture.whenStable();
    return [field.value, model.getValue()];
  };
  return { fixture, model, field, type };
}

// After the text come the field while typing, the model's value, and the field after blur.
it.each<[string, string, string, number, string]>([
  ['one more digit', '50 0000', '500 000', 500_000, '500 000'],
  ['one digit less', '50 00', '5 000', 5000, '5 000'],
  ['less than the least', '7', '7', 100, '100'],
  ['more than the most', '50 000 000', '50 000 000', 1_000_000, '1 000 000'],
  ['nothing', '', '', 100, '100'],
  ['no number', 'сто', '50 000', 50_000, '50 000'],
  ['what may be two numbers', '70,500', '50 000', 50_000, '50 000'],
])(
  'a limit takes %s at once, and its field keeps the text until it is left',
  async (_, text, ...expected) => {
    const { fixture, field, type } = await openLimit();
    const typed = await type(text, text ? 'insertText' : 'deleteContentBackward');
    field.dispatchEvent(new Event('blur'));
    await fixture.whenStable();
    expect([...typed, field.value]).toEqual(expected);
  },
);

it('a limit that is taken back while its field has the focus shows what holds', async () => {
  const { fixture, model, field, type } = await openLimit();
  await type('7');
  // The model holds 100 for the typed '7', so 50 000 is a change from outside and replaces the
  // text without a blur.
  model.setValue(50_000);
  await fixture.whenStable();
  expect(field.value).toBe('50 000');
});
