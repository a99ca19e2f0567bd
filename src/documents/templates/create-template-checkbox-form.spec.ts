import { CreateTemplateCheckboxForm } from './create-template-checkbox-form';

it('asks for a name only while a template is to be made and may be', () => {
  const form = new CreateTemplateCheckboxForm();
  expect([form.checkValid(), form.toModel()]).toEqual([true, undefined]);

  form.CanCreateTemplate = false;
  form.setNeedCreate(true);
  expect([form.checkValid(), form.NeedCreateTemplate]).toEqual([true, false]);

  form.CanCreateTemplate = true;
  expect(form.checkValid()).toBe(false);
  form.FormModel.name.setValue('Аренда');
  expect([form.checkValid(), form.toModel()?.Name]).toEqual([true, 'Аренда']);

  form.setNeedCreate(false);
  expect(form.toModel()).toBeUndefined();
  form.setNeedCreate(true);
  expect(form.toModel()?.Name).toBe('Аренда');
});
