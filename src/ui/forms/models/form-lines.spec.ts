import { FormArray } from '@angular/forms';
import { FormManagerBase } from './form-manager-base';
import { TextControlModel } from './text-control-model';

class NameForm extends FormManagerBase {
  readonly name = new TextControlModel('Name', '', { required: true });

  constructor(name = '') {
    super();
    this.name.setValue(name);
    this.initialize({ useControlCounter: true });
  }

  protected override getControls() {
    return [this.name];
  }
}

it.each<[string, (form: NameForm, line: NameForm) => void]>([
  ['added', (form, line) => form.addArrayForm('Lines', line)],
  ['put in by hand', (form, line) => form.Form.addControl('Lines', new FormArray([line.Form]))],
])('a form answers for a line that was %s', (_, add) => {
  const [form, line] = [new NameForm('Договор'), new NameForm()];
  add(form, line);
  expect([form.checkValid(), form.ControlsInvalid]).toEqual([false, [line.name]]);
  form.setFormReadonly(true);
  line.name.setValue('Счёт');
  form.reset();
  expect([line.name.Readonly, line.name.getValue()]).toEqual([true, null]);
  form.rmArrayForm('Lines', 0);
  expect(form.ControlsInvalid).toEqual([form.name]);
});

it('a hidden field never blocks its form, whatever rules it gets meanwhile', () => {
  vi.useFakeTimers();
  const form = new NameForm('А');
  form.name.replaceOptions({ minLength: 2 });
  expect(form.checkValid()).toBe(false);
  form.name.Visible = false;
  form.name.replaceOptions({ minLength: 3 });
  vi.advanceTimersByTime(100);
  expect([form.Valid, form.ControlCounter?.All, form.name.getValue()]).toEqual([true, 0, 'А']);
  form.name.Visible = true;
  form.name.setValue('Ан');
  expect([form.checkValid(), form.ControlCounter?.Invalid]).toEqual([false, 1]);
  vi.useRealTimers();
});
