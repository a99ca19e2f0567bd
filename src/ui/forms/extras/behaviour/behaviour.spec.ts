/*
 * Checks the small field directives and the two choice fields against real forms. One host
 * component binds them all, with a control or model for each, and every test draws it afresh, acts
 * on the page or the control and compares what the other side then holds. Effects and rendering
 * run asynchronously, so most steps wait until the fixture is stable.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { SelectControlModel } from '../../models/select-control-model';
import { SelectItem } from '../../models/select-item';
import { SelectInputComponent } from '../fields/select-input';
import { TabSelectControlComponent } from '../fields/plain-selects';
import { CurrencyFormatterDirective } from './currency-formatter';
import { MoveLabelDirective } from './move-label';
import { SelectedValueChangedDirective } from './selected-value-changed';

@Component({
  imports: [
    CurrencyFormatterDirective,
    MoveLabelDirective,
    ReactiveFormsModule,
    SelectInputComponent,
    SelectedValueChangedDirective,
    TabSelectControlComponent,
  ],
  template: `
    <span #label id="label">Сумма</span>
    <input currencyFormatter [formControl]="amount" [moveLabel]="label" />
    <select-input label="Карта" [formControl]="card" [options]="['1234']" />
    <tab-select-control [model]="tab" (selectedValueChanged)="heard.push($event)" />
  `,
})
class Fields {
  readonly amount = new FormControl<string | number>('');
  readonly card = new FormControl('');
  readonly tab = new SelectControlModel('Tab', null, [new SelectItem('atm', 'Банкоматы')]);
  readonly heard: unknown[] = [];
}

/**
 * The spread copies references, so a test works with the very controls and the very `heard` array
 * that the template uses. `find` searches the whole document, not just the fixture's element.
 */
async function draw() {
  const fixture = TestBed.createComponent(Fields);
  await fixture.whenStable();
  const find = (selector: string) => document.querySelector<HTMLInputElement>(selector)!;
  const tap = (selector: string) => (find(selector).click(), fixture.whenStable());
  return { ...fixture.componentInstance, fixture, find, tap };
}

// What the form holds is the typed text without groups, unless rounding changes the number:
// "1234,5" and "1 234,50" are equal and the form keeps the first, while "0,126" turns into "0,13"
// and is reported again.
it.each([
  ['1234.5', '1234,5', '1 234,50'],
  ['1a2,3,4', '12,34', '12,34'],
  ['0,126', '0,13', '0,13'],
  ['abc', '', ''],
])('the amount "%s" is %s in the form and %s at rest', async (typed, held, shown) => {
  const { amount, find } = await draw();
  const field = find('[currencyFormatter]');
  field.value = typed;
  for (const type of ['input', 'blur']) {
    field.dispatchEvent(new Event(type));
  }
  expect([amount.value, field.value]).toEqual([held, shown]);
});

it('a label follows a value that is set from code', async () => {
  const { amount, fixture, find } = await draw();
  expect(find('#label').className).toBe('');
  amount.setValue(5);
  await fixture.whenStable();
  expect(find('#label').className).toBe('move_top');
});

it('a picked text shows in the field and reaches the form', async () => {
  const { card, find, tap } = await draw();
  await tap('select-input button');
  await tap('[role=option]');
  expect([card.value, find('select-input input').value]).toEqual(['1234', '1234']);
});

// The first null is the starting value, told as soon as the model is bound. The last comes from a
// `setValue` that is silent for `valueChanges`, and it is heard at once, hence no waiting before
// the check.
it('a template hears of the first item, of a chosen one and of one that is set silently', async () => {
  const { heard, tab, tap } = await draw();
  await tap('[role=combobox]');
  await tap('[role=option]');
  tab.setValue(null, false);
  expect(heard).toEqual([null, tab.ListItems[0], null]);
});
