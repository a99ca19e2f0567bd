import { TestBed } from '@angular/core/testing';
import type { Type } from '@angular/core';
import { AutocompleteControlModel } from '../models/autocomplete-control-model';
import type { ControlModel } from '../models/control-model';
import { SelectControlModel } from '../models/select-control-model';
import { SelectItem } from '../models/select-item';
import type { ProductItem } from '../models/select-product-control-model';
import { SelectProductListControlModel } from '../models/select-product-list-control-model';
import { MultiselectProductControlComponent } from './multiselect-product-control';
import { SelectControlComponent } from './select-control';
import { StringAutocompleteInputControlComponent } from './string-autocomplete-input-control';

const banks = [new SelectItem('044525225', 'Северный банк'), new SelectItem('044030653', 'Балтийский банк')];

async function draw(control: Type<unknown>, model: ControlModel) {
  const fixture = TestBed.createComponent(control);
  fixture.componentRef.setInput('model', model);
  await fixture.whenStable();
  const closed = (fixture.nativeElement as HTMLElement).querySelector<HTMLButtonElement>('[role=combobox]')!;
  return { fixture, closed };
}

describe('a text with suggestions', () => {
  async function typeAndEnter(model: AutocompleteControlModel, text: string) {
    const { fixture, closed } = await draw(StringAutocompleteInputControlComponent, model);
    closed.click();
    await fixture.whenStable();
    const query = document.querySelector('textarea')!;
    query.value = text;
    query.dispatchEvent(new Event('input'));
    query.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' }));
    await fixture.whenStable();
    return model.CurrentValue;
  }

  it('takes the suggestion for what was typed, however fast Enter follows', async () => {
    const model = new AutocompleteControlModel('Bik', null, banks, {});
    expect(await typeAndEnter(model, 'балт')).toBe('044030653');
  });

  it('takes no row of an earlier text while the server still searches', async () => {
    const model = () => new AutocompleteControlModel('Bik', null, banks, { offDefaultSearch: true });
    expect(await typeAndEnter(model(), 'Уральский')).toBe('Уральский');
    expect(await typeAndEnter(model(), '044030653')).toBe('044030653');
  });

  it('leaves the value alone when Enter is pressed without typing', async () => {
    const model = new AutocompleteControlModel('Payee', 'ИП Котов', banks, {});
    expect(await typeAndEnter(model, 'ИП Котов')).toBe('ИП Котов');
  });
});

describe('a list', () => {
  it('stays locked when only one of its locks is lifted', async () => {
    const model = new SelectControlModel('Bank', null, banks, { disabled: true });
    const { fixture, closed } = await draw(SelectControlComponent, model);
    model.setReadonly(true);
    model.setReadonly(false);
    await fixture.whenStable();
    expect(closed.disabled).toBe(true);
    model.setEnableState(true);
    await fixture.whenStable();
    expect(closed.disabled).toBe(false);
  });

  it('means all products from the start, also of those that arrive later', async () => {
    const model = new SelectProductListControlModel<ProductItem>('Products', null, [], {
      placeholder: 'Все продукты',
    });
    const { fixture, closed } = await draw(MultiselectProductControlComponent, model);
    model.ListItems = [
      { Id: '1', Title: 'Основной' },
      { Id: '2', Title: 'Налоговый' },
    ];
    await fixture.whenStable();
    expect(closed.textContent?.trim()).toBe('Все продукты');
  });
});
