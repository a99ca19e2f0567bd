import { effect } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ControlGroupValue } from './control-group-value';
import type { ControlModel } from './control-model';
import { FormManagerBase } from './form-manager-base';
import { NumberControlModel } from './number-control-model';
import { SearchControlModel } from './search-control-model';
import { TextControlModel } from './text-control-model';

interface Payee {
  name?: string | null;
  code?: unknown;
  active?: boolean | string;
}

class PayeeForm extends FormManagerBase<Payee> {
  constructor() {
    super(() => ({ active: false }));
  }

  override fromModel(payee: Payee): void {
    super.fromModel(payee);
    this.setFormValue('Name', payee.name);
    this.setFormValue('Code', payee.code);
  }

  protected override getControls(): ControlModel[] {
    return [
      new TextControlModel('Name', '', { required: true, label: 'Имя' }),
      new NumberControlModel('Code', null, { required: true, label: 'Код' }),
    ];
  }

  protected override updateModel(payee: Payee): void {
    payee.name = this.getFormValue('Name');
    payee.code = this.getFormValue('Code');
  }
}

describe('a form', () => {
  let form: PayeeForm;

  beforeEach(() => {
    vi.useFakeTimers();
    form = new PayeeForm();
    form.initialize({ useControlCounter: true });
  });

  afterEach(() => vi.useRealTimers());

  /** As the user would, without a word to the form. */
  const type = (name: string, text: string) => form.getControl(name)?.Control.setValue(text);

  it('knows after a pause whether all is filled in, and at once when asked', () => {
    type('Name', 'Анна');
    type('Code', '1');
    expect(form.Valid).toBe(false);
    vi.advanceTimersByTime(100);
    expect(form.Valid).toBe(true);
    type('Code', '');
    expect([form.Valid, form.checkValid(), form.Valid]).toEqual([true, false, false]);
  });

  it('counts the required fields that are filled in', () => {
    const counter = form.ControlCounter!;
    expect([counter.All, counter.Valid, counter.Invalid]).toEqual([2, 0, 2]);
    type('Name', 'Анна');
    expect([counter.Valid, counter.Invalid]).toEqual([1, 1]);
    counter.add([new TextControlModel('Name', '', { label: 'Имя' }), new TextControlModel('Inn', '')]);
    expect(counter.All).toBe(3);
    counter.remove([form.getControl('Code')!]);
    expect(counter.All).toBe(2);
  });

  it.each<[Payee, Payee, boolean]>([
    [{ name: 'Анна', code: 0, active: false }, { code: '0' }, false],
    [{ name: 'Анна', code: undefined, active: '' }, { code: '' }, false],
    [{ name: 'Анна', code: 0, active: false }, { code: null }, true],
    [{ name: 'Анна', code: 1, active: false }, { name: 'Инна' }, true],
  ])('filled from %j and then changed to %j: different %s', (payee, changes, different) => {
    form.fromModel(payee);
    if ('name' in changes) {
      form.setFormValue('Name', changes.name);
    }
    if ('code' in changes) {
      form.setFormValue('Code', changes.code);
    }
    expect(form.isUpdate).toBe(different);
    form.cancel();
    expect([form.isUpdate, form.Form.pristine]).toEqual([false, true]);
  });

  it('has only the field drawn anew that is typed in', () => {
    const drawn: string[] = [];
    TestBed.runInInjectionContext(() =>
      form.Controls.forEach((model) => effect(() => drawn.push(`${model.Name}: ${model.CurrentValue}`))),
    );
    TestBed.tick();
    drawn.length = 0;
    type('Name', 'А');
    TestBed.tick();
    expect(drawn).toEqual(['Name: А']);
  });

  it('names the fields that changed, once the changes pause', () => {
    const heard: string[][] = [];
    form.formValueChanges({ excludeFields: ['Inn'] }).subscribe((names) => heard.push(names));
    ['1', '12', '123'].forEach((text) => type('Code', text));
    type('Name', 'А');
    vi.advanceTimersByTime(99);
    expect(heard).toEqual([]);
    vi.advanceTimersByTime(1);
    expect(heard).toEqual([['Code', 'Name']]);
  });

  it('takes fields in and out', () => {
    form.setControl(new TextControlModel('Name', 'Инна'));
    form.addControl(new TextControlModel('Inn', '1'));
    form.removeControl('Code');
    form.removeControl('Unknown');
    expect(form.Controls.map((model) => model.Name)).toEqual(['Name', 'Inn']);
    expect(form.Form.value).toEqual({ Name: 'Инна', Inn: '1' });
  });

  it('may be started again: only the new fields count, and nobody is told twice', () => {
    let started = 0;
    form.OnInit.subscribe(() => started++);
    const old = form.getControl('Name')!;
    form.initialize();
    old.setValue('Анна');
    expect([started, form.getFormValue('Name')]).toEqual([1, '']);
  });

  it('sets values only where there is a field, and "if any" only those that say something', () => {
    form.setFormValue('Unknown', 1);
    form.setFormCheckValue('Code', 0);
    expect([form.getFormValue('Unknown'), form.getFormValue('Code')]).toEqual([undefined, null]);
  });

  it('empties all fields', () => {
    form.Loading = true;
    form.fromModel({ name: 'Анна', code: 1 });
    form.reset();
    expect([form.Loading, form.Form.value, form.Form.touched]).toEqual([
      false,
      { Name: null, Code: null },
      false,
    ]);
  });

  it('tells of its fields together', () => {
    const pair = new ControlGroupValue([form.getControl('Name'), undefined, form.getControl('Code')]);
    const heard: unknown[] = [];
    pair.ValueChanges.subscribe((values) => heard.push(values));
    type('Name', 'Анна');
    expect([heard, pair.Valid]).toEqual([[{ Name: 'Анна', Code: null }], false]);
    pair.initialize([form.getControl('Name')]);
    type('Code', '1');
    expect([heard.length, pair.Valid]).toEqual([1, true]);
  });
});

it('a search tells of its text and takes one', () => {
  const search = new SearchControlModel();
  const heard: unknown[] = [];
  search.OnChangeSearch.subscribe((text) => heard.push(text));
  search.fromModel('счёт');
  search.fromModel(null);
  expect([search.getValue(), heard]).toEqual(['счёт', ['счёт']]);
});
