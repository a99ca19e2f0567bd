/*
 * Checks that the errors of both cross-field rules end up merged on one control.
 */
import { TextControlModel } from './text-control-model';

it.each([
  ['old', { differs: true, repeats: true }],
  ['other', { differs: true }],
  ['new', null],
])('holds a field against two others: %s', (value, errors) => {
  let typed = '';
  const field = new TextControlModel('Repeated', '', {
    checkTwoControlsValueEqual: { checkEqual: () => (typed === 'new' ? null : { differs: true }) },
    checkTwoControlsValueNotEqual: { checkNotEqual: () => (typed === 'old' ? { repeats: true } : null) },
  });
  // Set before setValue, which runs the rules: they read this variable, not the field's value.
  typed = value;
  field.setValue(value);
  expect(field.Control.errors).toEqual(errors);
});
