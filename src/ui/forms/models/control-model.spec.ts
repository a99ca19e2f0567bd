/*
 * Checks how field models turn options and values into three things that can differ: what the
 * field shows, what the form reads, and which rules hold. Tests build a model without a page or
 * component, change it through its methods or its control, and read it back through getters. Where
 * a test wraps those reads in `computed`, it also proves that the underlying signals announce the
 * change, since a missed one would leave the old cached result. Two pieces of state outlive a
 * single test: the settings written by `applySettings` and the `items` array of the choices.
 */
import { computed } from '@angular/core';
import { FormGroup, Validators } from '@angular/forms';
import { applySettings } from '@/core/settings';
import { AmountControlModel } from './amount-control-model';
import { CheckboxControlModel } from './checkbox-control-model';
import { ImageSelectItem } from './image-select-item';
import { NumberControlModel } from './number-control-model';
import { PhoneControlModel } from './phone-control-model';
import { RadioButtonControlModel, RadioButtonItem } from './radio-button-control-model';
import { SelectControlModel } from './select-control-model';
import { SelectItem } from './select-item';
import { SelectListControlModel } from './select-list-control-model';
import { SelectProductControlModel } from './select-product-control-model';
import { SwitchControlModel } from './switch-control-model';
import { TextAreaControlModel } from './text-area-control-model';
import { TextAreaPrefillControlModel } from './text-area-prefill-control-model';
import { TextControlModel } from './text-control-model';

describe('a field’s model', () => {
  // Reactive forms emit nothing when `emitEvent` is false, so the cached string can only move on
  // if `Control.state()` itself reports the change. Each step alters one part and compares the
  // whole string, which also shows that the other parts stayed as they were.
  it('lets templates follow every change, silent ones too', () => {
    const model = new TextControlModel('Name', '', { label: 'Имя', required: true });
    const group = new FormGroup({ Name: model.Control });
    const shown = computed(() => {
      const { touched, errors } = model.Control.state();
      return [model.Label, model.CurrentValue, touched, Object.keys(errors ?? {}), model.Disabled].join('|');
    });
    expect(shown()).toBe('Имя||false|required|false');
    group.markAllAsTouched({ emitEvent: false });
    expect(shown()).toBe('Имя||true|required|false');
    model.setValue('Анна', false, false);
    expect(shown()).toBe('Имя|Анна|true||false');
    model.replaceOptions({ label: 'ФИО', customValidators: [() => ({ fio: true })] });
    expect(shown()).toBe('ФИО|Анна|true|fio|false');
    // Angular clears a control's errors when it is disabled, so `fio` goes although its rule is
    // still set.
    model.Control.disable({ emitEvent: false });
    expect(shown()).toBe('ФИО|Анна|true||true');
    // A reset empties the value and clears touched, but leaves the control disabled.
    group.reset();
    expect(shown()).toBe('ФИО||false||true');
  });

  // The first `doubled()` caches a result, so the listener gets 2401 only if the state signal has
  // changed before `valueChanges` emits. With the opposite order it would hear 1200.5 beside the
  // old double.
  it('shows listeners the new value everywhere', () => {
    const model = new AmountControlModel('Amount');
    const doubled = computed(() => model.CurrentValue * 2);
    doubled();
    const heard: number[] = [];
    model.ValueChanges.subscribe((value) => heard.push(value, doubled()));
    model.Control.setValue('1 200,5');
    expect(heard).toEqual([1200.5, 2401]);
  });

  // The constructor sets the first value silently and makes the rules afterwards, and making them
  // runs validation. That is why '12' already has its length error (2 of 3) while the field is
  // untouched.
  it('starts untouched, without a word, and with its rules', () => {
    const model = new TextControlModel('Code', 12, { minLength: 3, required: true });
    expect([model.getValue(), model.Control.touched, model.Control.errors]).toEqual([
      '12',
      false,
      { minlength: { requiredLength: 3, actualLength: 2 } },
    ]);
  });

  it('takes blanks for no answer', () => {
    const model = new TextAreaControlModel('Message', ' \n', { required: true });
    expect(model.Control.errors).toEqual({ required: true });
  });

  // `replaceOptionsFromHtml` stops at `setOptions`, so the star goes while the rules made from
  // `required: true` still reject the empty text.
  it('keeps its rules when a page only shows it differently', () => {
    const model = new TextControlModel('Code', '', { required: true, label: 'Код' });
    model.replaceOptionsFromHtml({ required: false, placeholder: '000' });
    expect([model.IsRequired, model.Placeholder, model.Label, model.Control.valid]).toEqual([
      false,
      '000',
      'Код',
      false,
    ]);
    // This call also merges the change into `ruleOptions` and makes the rules from them, so the
    // empty text passes.
    model.replaceOptions({ required: false });
    expect(model.Control.valid).toBe(true);
  });

  // The new set replaces `options` but is merged into `settings`. The label is read from the
  // settings and stays; autofocus is read from the options and falls back to false. The rules come
  // from the new set alone, so '1' is no longer too short.
  it('makes its rules from a whole new set of options, and still shows what they don’t mention', () => {
    const model = new TextControlModel('Code', '1', { label: 'Код', minLength: 3, autofocus: true });
    model.updateOptions({ required: true });
    expect([model.Control.valid, model.Label, model.Autofocus]).toEqual([true, 'Код', false]);
  });

  // `setReadonly` passes the held options through `setOptions` again, so a currency kept only in
  // the settings would return to RUB. The rules are remade from `ruleOptions`, where `maxValue: 3`
  // still rejects 5. Unlike a checkbox, a read-only amount stays enabled.
  it('keeps what was set one by one when it becomes read-only', () => {
    const model = new AmountControlModel('Amount', 5, { currency: 'RUB', maxValue: 3 });
    model.setCurrency('USD');
    model.setReadonly(true);
    expect([model.Currency, model.Readonly, model.Control.enabled, model.Control.valid]).toEqual([
      'USD',
      true,
      true,
      false,
    ]);
  });

  // A checkbox has two reasons to be disabled, its own option and being read-only, and `lock`
  // joins them. Lifting read-only must leave the first in force; once `setEnableState(true)`
  // clears that one, read-only alone decides.
  it('stays disabled when its page lifts another lock', () => {
    const model = new CheckboxControlModel('Agree', null, { disabled: true });
    model.setReadonly(true);
    model.setReadonly(false);
    expect([model.Disabled, model.getValue()]).toEqual([true, false]);
    model.setEnableState(true);
    model.setReadonly(true);
    expect(model.Disabled).toBe(true);
    model.setReadonly(false);
    expect(model.Disabled).toBe(false);
  });

  // Each row gives a title, a ready model and the expected validity. A ticked-or-not box passes
  // with `required` because the base rules leave checkboxes out; only `requiredTrue` demands the
  // tick. The choice 'x' finds no item in an empty list, so it counts as unanswered.
  it.each([
    ['a text', new TextControlModel('A', '', { required: true }), false],
    ['a ticked-or-not box', new CheckboxControlModel('A', false, { required: true }), true],
    ['a box that has to be ticked', new CheckboxControlModel('A', false, { requiredTrue: true }), false],
    ['a switch', new SwitchControlModel('A', null, { required: true }), true],
    ['a choice', new SelectControlModel('A', 'x', [], { required: true }), false],
    ['a question', new RadioButtonControlModel('A', null, [], { required: true }), false],
    ['an empty amount', new AmountControlModel('A', null, { required: true }), false],
    ['an optional phone', new PhoneControlModel('A', ''), true],
    ['a short phone', new PhoneControlModel('A', '7916'), false],
    ['a phone', new PhoneControlModel('A', '79161234567'), true],
    ['a number', new NumberControlModel('A', '10,5', { maxValue: 10 }), false],
    ['letters for a number', new NumberControlModel('A', 'abc'), false],
    ['a part that matches', new TextControlModel('A', 'a1', { regexp: /\d/g }), true],
    ['a part where the whole has to match', new TextControlModel('A', 'a1', { regexp: '\\d' }), false],
    ['too long a text', new TextAreaControlModel('A', 'abc', { maxLength: 2 }), false],
  ])('%s: valid %s', (_, model, valid) => {
    expect(model.Control.valid).toBe(valid);
    // A pattern with memory would answer differently the second time.
    model.Control.updateValueAndValidity();
    // Tested on 'a1', `/\d/g` finds the digit and leaves its `lastIndex` at 2, so a second test
    // with the same object would start past the end and fail.
    expect(model.Control.valid).toBe(valid);
  });

  it('keeps a phone’s rule when other rules replace its options', () => {
    const model = new PhoneControlModel('Phone', '7916', { required: true });
    model.updateOptions({ required: false });
    expect([model.Control.valid, model.VnMask.mask, model.InputType]).toEqual([
      false,
      '+7 (999) 999-99-99',
      'tel',
    ]);
  });
});

// The 9s of the mask become X in the placeholder, while the leading +7 stays. Both are read before
// the settings change again.
it('a phone takes the shape that the settings give it', () => {
  applySettings({ phoneMask: '+7 999 999 99 99' });
  const { VnMask, Placeholder } = new PhoneControlModel('Phone');
  expect([VnMask.mask, Placeholder]).toEqual(['+7 999 999 99 99', '+7 XXX XXX XX XX']);
  applySettings({ phoneMask: '' });
});

describe('choices', () => {
  const items = [new SelectItem(1, 'Один'), new SelectItem(2, 'Два'), new SelectItem(3, 'Три')];

  // The control holds the whole item, and `getValue` gives that item's value. `setValue` takes
  // either form; 4 matches no item, so both become null.
  it('hold the item and give its value', () => {
    const model = new SelectControlModel('Number', 2, items);
    expect([model.Control.value, model.getValue()]).toEqual([items[1], 2]);
    model.setValue(items[2]);
    expect(model.getValue()).toBe(3);
    model.setValue(4);
    expect([model.Control.value, model.getValue()]).toEqual([null, null]);
  });

  it('of several start with the selected items', () => {
    // The array is shared by the tests of this block, so this item stays selected in those that
    // follow.
    items[0].Selected = true;
    const model = new SelectControlModel('Numbers', 'any', items, { multi: true, disableFormatter: true });
    expect(model.getValue()).toEqual([items[0]]);
  });

  it('of several start with the selected items without a value too, and take null for all', () => {
    const marked = Object.assign(new SelectItem(4, 'Четыре'), { Selected: true });
    const model = new SelectControlModel('Numbers', null, [items[1], marked], { multi: true });
    expect(model.getValue()).toEqual([marked]);
    model.setValue(null);
    expect(model.getValue()).toBeNull();
    // No value is set between the two reads: the option alone turns the answer from null into an
    // empty list.
    model.replaceOptions({ emptyMeansNone: true });
    expect(model.getValue()).toEqual([]);
  });

  // The item's own test accepts 'RUB', yet the form then reads the item's value, 'RUR', not the
  // code that was looked up.
  it('find an item by its own test', () => {
    const ruble = new ImageSelectItem('RUR', 'Рубли', '', '', '', '', (_, code) => code === 'RUB');
    expect(new SelectListControlModel('Currency', 'RUB', [ruble]).getValue()).toBe('RUR');
  });

  it('of products take an id for the product', () => {
    const products = [
      { Id: 'a', Title: 'Счёт' },
      { Id: 'b', Title: 'Карта' },
    ];
    const model = new SelectProductControlModel('Acc', 'b', products, { returnId: true });
    expect([model.CurrentValue, model.getValue()]).toEqual([products[1], 'b']);
    const only = new SelectProductControlModel('Acc', null, products.slice(0, 1), { setOneItem: true });
    expect(only.CurrentValue).toBe(products[0]);
  });

  // `setReadonly` applies the held options again, which must not bring back the answers given at
  // construction.
  it('follow replaced answers', () => {
    const model = new RadioButtonControlModel('Way', 'post', [new RadioButtonItem('Почта', 'post')]);
    model.Items = [new RadioButtonItem('Курьер', 'courier')];
    model.setReadonly(true);
    expect(model.Items.map(({ Label }) => Label)).toEqual(['Курьер']);
  });
});

it('a text with a given beginning joins both parts', () => {
  const model = new TextAreaPrefillControlModel('Purpose', 'налоги', {
    prefillPart: '//Иванов//',
    customValidators: [Validators.minLength(1)],
  });
  expect(model.CombinedValue).toBe('//Иванов//налоги');
  model.PrefillPart = '';
  expect(model.CombinedValue).toBe('налоги');
});

// Ten digits gain a leading 7, and an 8 in front of eleven digits becomes 7. A short number and
// one with another country's code pass unchanged. The control stays pristine, so tidying a stored
// number doesn't count as an edit.
it.each([
  ['9161234567', '79161234567'],
  ['+7 (916) 123-45-67', '79161234567'],
  ['89161234567', '79161234567'],
  ['7916', '7916'],
  ['380501234567', '380501234567'],
])('the stored phone %s is sent as %s', (stored, sent) => {
  const model = new PhoneControlModel('Phone', stored);
  expect([model.getValue(), model.Control.dirty]).toEqual([sent, false]);
});

// In the base model, settings that new options don't mention stay, as the label does in the
// earlier `updateOptions` test. An amount differs for `required` and `disabled`: leaving them out
// switches both off.
it('an amount loses its star and its lock with options that name neither', () => {
  const model = new AmountControlModel('Amount', null, { required: true, disabled: true });
  model.updateOptions({ label: 'Сумма' });
  expect([model.IsRequired, model.Disabled]).toEqual([false, false]);
});
