import { FormControl } from '@angular/forms';
import { psePathValidator } from './pse-container-form';

it.each([
  ['File', 'x'.repeat(260), true],
  ['File', 'x'.repeat(261), false],
  ['IKey', 'ikey:\\0014', true],
  ['IKey', 'ikey:\\014', false],
  ['EToken', 'ETOKEN:/0A', true],
  ['Other', 'x', false],
  [undefined, 'x', true],
])('a path for %s (case %#)', (type, path, isValid) => {
  expect(psePathValidator(() => type)(new FormControl(path)) === null).toBe(isValid);
});
