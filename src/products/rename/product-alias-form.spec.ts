/*
 * Checks that a name counts as new by its untrimmed text, while the value handed on is trimmed.
 */
import { ProductAliasForm } from './product-alias-form';

it.each([
  ['Основной', false],
  ['Основной ', true],
  ['', true],
  ['а'.repeat(256), false],
])('takes "%s" as a new name: %s', (name, isNew) => {
  const form = new ProductAliasForm();
  form.fromModel('Основной');
  form.alias.setValue(name);
  expect(form.CanSubmit).toBe(isNew);
  expect(form.toModel()).toBe(name.trim());
});
